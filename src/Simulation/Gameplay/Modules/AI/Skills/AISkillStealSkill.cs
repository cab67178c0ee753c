using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Takes what others have just cast, if the player knows what to do with it.</summary>
public sealed class AISkillStealSkill(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly int maxSlotIndex = FindEffect<PlayersStealSkill>(skill)?.maxSlotIndex ?? -1;

    protected override bool TryToUseSkill()
        => battle.skills.theft.FindBooty(player, skill.values.slotIndex, maxSlotIndex) is { } booty && AISkillRules.IsKnown(booty.skillData.botSkill)
            && player.buildings.FindMain() is { } home && UseSkill(home.position);
}
