using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Sends a wave, or raises a wall, from the building that is attacked most to where its attackers come from.</summary>
public sealed class AISkillFreezeWave(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    protected override bool TryToUseSkill()
    {
        PointInfo? from = null;
        var building = FindBestTarget(state => state.point.owner == player && state.attackerUnitsOnTheWay > 0 ? CountLargest(state.point, out _)
            : null, leastUnits);
        if (building != null) CountLargest(building, out from);
        return from != null && UseSkill(building!, from);
    }

    /// <param name="from">Where the largest army of attackers comes from.</param>
    private int CountLargest(PointInfo building, out PointInfo? from)
    {
        (var largest, from) = (0, null);
        foreach (var group in battle.units.groups)
            if (group.toPoint == building && !IsFriend(group.owner) && Sees(group) && group.countWithoutDead is var count && count > largest)
                (largest, from) = (count, group.fromPoint);
        return largest;
    }
}
