using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Skills;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Casts the skills of a computer player's hero. For each kind of skill there is a rule that knows when and where.</summary>
public sealed partial class AISkillAssistant
{
    private readonly AIBase ai;
    private readonly List<AISkillAssistantBase> skillAssistants = [];

    public AISkillAssistant(AIBase ai)
    {
        this.ai = ai;
        foreach (var skill in ai.battle.skills.items)
            if (skill.owner == ai.player && CreateSkillAssistant(skill) is { } assistant) skillAssistants.Add(assistant);
        // The skills of the last slots are the strongest, so they have the first choice.
        skillAssistants.Reverse();
    }

    public void Update(float deltaTime)
    {
        if (skillAssistants.Count == 0 || !ai.player.hasAnyUnits) return;
        foreach (var assistant in skillAssistants) assistant.Update();
        foreach (var assistant in skillAssistants) assistant.UpdateTick(deltaTime);
    }

    /// <returns>None for a skill that computer players never cast.</returns>
    private AISkillAssistantBase? CreateSkillAssistant(SkillItem skill) => skill.skillData.botSkill switch
    {
        SkillType.Freeze => new AISkillFreeze(ai, skill),
        SkillType.IllusionWave => new AISkillIllusionWave(ai, skill),
        SkillType.IncreaseUnitsSpeed => new AISkillIncreaseUnitsSpeed(ai, skill),
        SkillType.SkeletonArmy => new AISkillSkeletonArmy(ai, skill),
        SkillType.Teleport => new AISkillTeleport(ai, skill),
        SkillType.ThrowBack or SkillType.UfoTower => new AISkillReverse(ai, skill),
        SkillType.WarChains => new AISkillWarChains(ai, skill),
        _ => null,
    };
}
