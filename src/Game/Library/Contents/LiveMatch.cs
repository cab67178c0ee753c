using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Heroes;

namespace VL2.Library;

/// <summary>A small match in which some armies march, so that one sees what happens to them.</summary>
public sealed class LiveMatch : ArticleContent
{
    public MapHeader map = null!;

    /// <summary>One looks at the middle of all buildings between which they march, or so far beside it.</summary>
    public Vector2 shift;

    /// <summary>So many seconds of the match have passed by then, such as those before a storm.</summary>
    public float start;

    /// <summary>What stands there instead of the map's own buildings.</summary>
    public Building[] buildings = [];
    public March[] marches = [];

    public struct Building
    {
        /// <summary>Its number among the buildings of the map.</summary>
        public int index;

        /// <summary>Enemies of those who march have it.</summary>
        public bool isHostile;

        /// <summary>As on the map if it isn't given.</summary>
        public BuildingParametersInfo? kind;
        public int garrison;
    }

    public struct March
    {
        /// <summary>Seconds after the start.</summary>
        public float at;
        public int from;
        public int to;
        public int count;
    }

    public override WindowComponent Open(Pictures pictures, ArticleInfo article)
    {
        var stage = new LiveStage(pictures, () => SmallMatch.Create(map));
        stage.Play(article.GetIconResource(IconSize.Large), battle => new MarchPlot(battle, this));
        return stage;
    }
}
