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

    /// <summary>How far beside the middle of all buildings between which armies march one looks.</summary>
    public Vector2 shift;

    /// <summary>How many seconds of the match have passed at the beginning, such as those before a storm.</summary>
    public float start;

    /// <summary>Buildings that stand there instead of the map's own ones.</summary>
    public Building[] buildings = [];
    public March[] marches = [];

    public struct Building
    {
        /// <summary>The building's number among those of the map.</summary>
        public int index;

        /// <summary>Whether enemies of those who march have the building.</summary>
        public bool isHostile;

        /// <summary>The kind of building; null for the one on the map.</summary>
        public BuildingParametersInfo? kind;
        public int garrison;
    }

    public struct March
    {
        /// <summary>Seconds after the start when the army marches.</summary>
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
