using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Holds those who are about to help the building that the player attacks most.</summary>
public sealed class AISkillWarChains(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly int[] units = new int[ai.battle.gameplay.points.Count];

    protected override bool TryToUseSkill()
        => FindMost(group => IsAttack(group) ? group.toPoint : null, group => group.values.count) is { } target
            && FindMost(group => IsHelpFor(target, group) ? group.fromPoint : null, group => group.values.needCount) is { } source
            && UseSkill(source.position);

    private bool IsAttack(UnitGroup group) => group.owner == player && !group.isFake && IsEnemy(group.toPoint.owner);

    /// <summary>Whether a group is about to help the building. Who has left already can't be held any more.</summary>
    private bool IsHelpFor(PointInfo target, UnitGroup group)
        => group.toPoint == target && !group.closed && battle.players.InAlliance(group.owner, target.owner);

    /// <summary>The building with the most units; of several the first that a group names.</summary>
    /// <param name="choose">For which building the units of a group count, if for any.</param>
    private PointInfo? FindMost(Func<UnitGroup, PointInfo?> choose, Func<UnitGroup, int> count)
    {
        Array.Clear(units);
        foreach (var group in battle.units.groups)
            if (Sees(group) && choose(group) is { } point) units[point.index] += count(group);
        PointInfo? most = null;
        foreach (var group in battle.units.groups)
            if (Sees(group) && choose(group) is { } point && (most == null || units[point.index] > units[most.index])) most = point;
        return most;
    }
}
