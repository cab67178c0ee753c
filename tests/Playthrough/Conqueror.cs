using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Playthrough;

/// <summary>
/// Plays a match well enough to win. Half of those who live nearby march on the building that takes the fewest, but only when
/// they are twice as many as needed, and nobody leaves who has to defend their own.
/// </summary>
/// <param name="send">Orders those who live in one building to another.</param>
internal sealed class Conqueror(Player me, Action<PointInfo, PointInfo> send)
{
    /// <summary>How far the way is that counts as much as one more unit.</summary>
    private const float Far = 60;

    private List<PointInfo> points => me.battle.gameplay.points;

    /// <summary>Looks at the land once, and gives the order that it asks for most.</summary>
    public void Play()
    {
        var best = (cost: float.PositiveInfinity, target: (PointInfo?)null, sources: Array.Empty<PointInfo>());
        foreach (var target in points)
            if (NeedsUnits(target) && FindSources(target) is var (cost, sources) && cost < best.cost) best = (cost, target, sources);
        foreach (var source in best.sources) send(source, best.target!);
    }

    /// <summary>Whether a building needs units: an own one that will fall, or another one where nobody is going yet.</summary>
    private bool NeedsUnits(PointInfo target) => target.owner == me ? CountSpare(target) < 0 : CountComing(target) == 0;

    /// <summary>Finds the nearest villages whose people are enough together.</summary>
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
        return 2 * defenders + (target.owner.info.isNeutral ? 0 : distance); // enemies grow in number meanwhile
    }

    private float CountSpare(PointInfo own) => own.garrison.value - CountComing(own);

    /// <summary>Attackers on their way to a building, less the help for it.</summary>
    private float CountComing(PointInfo target)
    {
        var count = 0;
        foreach (var group in me.battle.units.groups)
            if (group.toPoint == target) count += group.owner == target.owner ? -group.countWithoutDead : group.countWithoutDead;
        return float.Max(0, count);
    }

    private static float GetDistance(PointInfo one, PointInfo other) => Vector2.Distance(one.position, other.position);
}
