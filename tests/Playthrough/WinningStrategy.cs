using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Playthrough;

/// <summary>
/// Plays a match well enough to win. From nearby villages, half of the units attack the building that needs the fewest, but only if they are twice as
/// many as needed, and if their own village can do without them.
/// </summary>
/// <param name="send">Sends units from one building to another.</param>
internal sealed class WinningStrategy(Player me, Action<PointInfo, PointInfo> send)
{
    /// <summary>The distance that makes a target as unattractive as one more defender.</summary>
    private const float Far = 60;

    private List<PointInfo> points => me.battle.gameplay.points;

    /// <summary>Examines the match once, and gives the most urgent command.</summary>
    public void Play()
    {
        var best = (cost: float.PositiveInfinity, target: (PointInfo?)null, sources: Array.Empty<PointInfo>());
        foreach (var target in points)
            if (NeedsUnits(target) && FindSources(target) is var (cost, sources) && cost < best.cost) best = (cost, target, sources);
        foreach (var source in best.sources) send(source, best.target!);
    }

    /// <summary>Whether a building needs units: one of the player's that will fall, or another one that no units are on their way to.</summary>
    private bool NeedsUnits(PointInfo target) => target.owner == me ? CountSpare(target) < 0 : CountComing(target) == 0;

    /// <summary>Finds the nearest villages that have enough units together.</summary>
    private (float cost, PointInfo[] sources)? FindSources(PointInfo target)
    {
        var near = points.FindAll(point => point != target && point.owner == me && CountSpare(point) >= 2 && point.garrison.HasWayTo(target));
        near.Sort((one, other) => GetDistance(one, target).CompareTo(GetDistance(other, target)));
        var ready = 0f;
        for (var i = 0; i < near.Count; i++)
        {
            ready += CountSpare(near[i]) / 2;
            var distance = GetDistance(near[i], target) / Far;
            var needed = CountNeeded(target, distance);
            if (ready > needed) return ((needed + distance) * (target.owner == me ? 0.5f : 1), [.. near[..(i + 1)]]);
        }
        return null;
    }

    private float CountNeeded(PointInfo target, float distance)
    {
        if (target.owner == me) return 2 - CountSpare(target);
        var defenders = target.garrison.value * target.defence.GetFullDefenseCoefficient() / me.strength.GetDamageCoefficient();
        return 2 * defenders + (target.owner.info.isNeutral ? 0 : distance); // enemies get more units in the meantime
    }

    private float CountSpare(PointInfo own) => own.garrison.value - CountComing(own);

    /// <summary>The number of attackers on their way to a building, minus the units on their way to help it.</summary>
    private float CountComing(PointInfo target)
    {
        var count = 0;
        foreach (var group in me.battle.units.groups)
            if (group.toPoint == target) count += group.owner == target.owner ? -group.countWithoutDead : group.countWithoutDead;
        return float.Max(0, count);
    }

    private static float GetDistance(PointInfo one, PointInfo other) => Vector2.Distance(one.position, other.position);
}
