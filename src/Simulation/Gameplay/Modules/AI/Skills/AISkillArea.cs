using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>For skills that hit the units around a place. They are cast where the crowd is largest, as soon as it stops growing.</summary>
public abstract class AISkillArea(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The largest crowd so far.</summary>
    private int heatmapValue;

    /// <summary>Whether the player waits until the crowd shrinks, and not only until it stops growing.</summary>
    protected virtual bool isPatient => false;

    /// <returns>1 for units who should be hit, -1 for those to spare, and 0 when they don't matter.</returns>
    protected abstract int Weigh(UnitGroup group);

    /// <returns>How many times as much the unit counts as its group says.</returns>
    protected virtual int Weigh(Unit unit) => 1;

    protected override bool TryToUseSkill()
    {
        var heatmap = ai.module.heatmap;
        heatmap.Clear();
        foreach (var group in battle.units.groups)
            if (Sees(group) && Weigh(group) is not 0 and var weight) heatmap.AddGroup(group, unit => weight * Weigh(unit), player);
        var crowd = heatmap.FindBestPositionAndWeightForAreaSkill(out var position);
        if (crowd > heatmapValue || (isPatient && crowd > 0 && crowd == heatmapValue))
        {
            heatmapValue = crowd;
            return false;
        }
        ResetTest();
        return crowd > 0 && reach.CountHits(position, crowd) >= leastUnits && UseSkill(position);
    }

    protected override void ResetTest() => heatmapValue = 0;
}
