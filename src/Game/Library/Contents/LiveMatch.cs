using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Heroes;

namespace VL2.Library;

/// <summary>A small match with marching armies, which demonstrates the topic of the article.</summary>
public sealed class LiveMatch : ArticleContent
{
    public MapHeader map = null!;

    /// <summary>The offset of the camera from the centre of the buildings between which armies march.</summary>
    public Vector2 shift;

    /// <summary>The match time at which the demo starts, in seconds. It can be shortly before a storm, for example.</summary>
    public float start;

    /// <summary>Changes to buildings of the map.</summary>
    public Building[] buildings = [];
    public March[] marches = [];

    public struct Building
    {
        /// <summary>The index of the building on the map.</summary>
        public int index;

        /// <summary>Whether the building belongs to the second player.</summary>
        public bool isHostile;

        /// <summary>The type and level of the building; null to keep those from the map.</summary>
        public BuildingParametersInfo? kind;
        public int garrison;
    }

    public struct March
    {
        /// <summary>The time at which the army sets out, in seconds after the start of the demo.</summary>
        public float at;
        public int from;
        public int to;
        public int count;
    }

    public override WindowComponent Open(Pictures pictures, ArticleInfo article)
    {
        var match = new DemoMatchComponent(pictures, () => DemoMatch.Create(map));
        match.Play(article.GetIconResource(IconSize.Large), battle => new LiveMatchScript(battle, this));
        return match;
    }
}

/// <summary>Plays the script of a <see cref="LiveMatch"/>.</summary>
internal sealed class LiveMatchScript(Battle battle, LiveMatch script) : IDemoScript
{
    private readonly PointInfo[] visited = [.. script.marches.SelectMany(march => new[] { march.from, march.to }).Distinct()
        .Select(index => battle.gameplay.points[index])];

    public float prelude => script.start;

    public Vector2 middle => visited.Aggregate(Vector2.zero, (sum, point) => sum + point.position) / visited.Length + script.shift;

    public Vector2? place => null;
    public SoundId sound => default;

    /// <summary>Sets up the buildings. Those from which armies march belong to the first player, unless the script makes them hostile.</summary>
    public void Begin()
    {
        foreach (var march in script.marches) battle.gameplay.points[march.from].SetOwner(battle.players.players[0]);
        foreach (var building in script.buildings)
        {
            var point = battle.gameplay.points[building.index];
            if (building.isHostile) point.SetOwner(battle.players.players[1]);
            if (building.kind is { } kind) point.baseModule.SetBuildingInfo(point.owner.buildings.Find(kind.type, kind.level));
            if (building.garrison > 0) point.garrison.value = building.garrison;
        }
    }

    public bool Advance(float from, float to)
    {
        foreach (var march in script.marches)
        {
            var due = script.start + march.at;
            if (due < from || due >= to) continue;
            var point = battle.gameplay.points[march.from];
            point.garrison.Add(march.count);
            point.garrison.Go(battle.gameplay.points[march.to], march.count);
        }
        return false;
    }
}
