using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>An attack that a beginner could order next: one or more of their villages have enough soldiers to capture another building.</summary>
/// <param name="from">The attacking villages, the one with the most soldiers first.</param>
public sealed record SuggestedAttack(PointInfo[] from, PointInfo to)
{
    private const int MaxVillages = 4;

    /// <summary>
    /// The factor by which the attackers should outnumber the defenders, and how many more are needed against an enemy, who trains new soldiers in
    /// the meantime.
    /// </summary>
    private const float Surplus = 1.3f, Newborn = 4;

    /// <summary>Soldiers on their way to a village count as part of its garrison if they are at most this far away, in map units.</summary>
    private const float Threshold = 150;

    private float way => from.Sum(village => Vector2.Distance(village.position, to.position));

    /// <param name="share">The share of each garrison that one order sends.</param>
    /// <returns>The possible capture with the shortest way; null if there are too few soldiers for any, or enough are already on their way.</returns>
    public static SuggestedAttack? Find(Player player, float share)
    {
        var points = player.battle.gameplay.points;
        return points.Where(point => !player.battle.players.InAlliance(point.owner, player)).Select(point => Find(player, point, share))
            .OfType<SuggestedAttack>().MinBy(order => order.way);
    }

    private static SuggestedAttack? Find(Player player, PointInfo target, float share)
    {
        var near = player.battle.gameplay.points.FindAll(point => point.owner == player && point.canSend && point.garrison.HasWayTo(target))
            .OrderBy(point => Vector2.Distance(point.position, target.position)).Take(MaxVillages).ToArray();
        var needed = Surplus * target.garrison.value * target.defence.GetFullDefenseCoefficient() / player.strength.GetAttackOn(target)
            + (target.owner.info.isNeutral ? 1 : Newborn) - CountOnTheWay(player, target);
        if (needed <= 0) return null;
        for (var count = 1; count <= near.Length; count++)
            if (near[..count].Sum(CountSoon) >= needed) return new([.. near[..count].OrderByDescending(CountSoon)], target);
        return null;

        float CountSoon(PointInfo village) => Player.CountToMove(village, share) + share * CountOnTheWay(player, village, Threshold);
    }

    /// <param name="nearness">The greatest distance to the target at which soldiers count, in map units.</param>
    private static int CountOnTheWay(Player player, PointInfo target, float nearness = float.PositiveInfinity)
    {
        var count = 0;
        foreach (var group in player.battle.units.groups)
            if (group.owner == player && group.toPoint == target
                && group.progress.minDistanceToTarget <= nearness) count += group.countWithoutDead;
        return count;
    }
}
