using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>How a match about beacons stands.</summary>
internal sealed class Beacons(Battle battle)
{
    public IReadOnlyList<PointInfo> all { get; }
        = [.. battle.gameplay.points.Where(point => point.modeType == PointInfo.Type.Domination).OrderBy(point => point.position.x)];

    /// <summary>Nobody has lit so many of them yet.</summary>
    public int neutral => all.Count(point => point.owner == battle.players.neutral);

    /// <summary>The seconds until the last one that was taken counts.</summary>
    public float timer => all.Max(point => point.goal.values.dominationTimer);

    /// <summary>All are lit, and somebody has none: they are out if they don't take one in time.</summary>
    public bool isDecisionNear => neutral == 0 && timer > 0 && battle.players.players.Any(player => !player.values.dead && !Has(player));

    /// <summary>Those of allies count as well.</summary>
    public bool Has(Player player) => all.Any(point => battle.players.InAlliance(point.owner, player));
}
