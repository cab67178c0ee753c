using KX;
using KX.Content;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Library;

/// <summary>Lets the armies of a <see cref="LiveMatch"/> march, again and again.</summary>
internal sealed class MarchPlot(Battle battle, LiveMatch script) : IPlot
{
    private readonly PointInfo[] visited = [.. script.marches.SelectMany(march => new[] { march.from, march.to }).Distinct()
        .Select(index => battle.gameplay.points[index])];

    public float prelude => script.start;

    public Vector2 middle => visited.Aggregate(Vector2.zero, (sum, point) => sum + point.position) / visited.Length + script.shift;

    public Vector2? place => null;
    public SoundId sound => default;

    /// <summary>Begins with the armies. They belong to the first player, unless the script says something else.</summary>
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
