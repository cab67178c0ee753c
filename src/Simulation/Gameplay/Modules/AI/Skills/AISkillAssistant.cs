using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Skills;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Casts the skills of a computer player's hero. For each kind of skill there is a rule that knows when and where.</summary>
public sealed partial class AISkillAssistant
{
    private static readonly OrderedDictionary<SkillType, Func<AIBase, SkillItem, AISkillAssistantBase>> rules = new()
    {
        [SkillType.Freeze] = (ai, skill) => new AISkillFreeze(ai, skill),
        [SkillType.IllusionWave] = (ai, skill) => new AISkillIllusionWave(ai, skill),
        [SkillType.IncreaseUnitsSpeed] = (ai, skill) => new AISkillIncreaseUnitsSpeed(ai, skill),
        [SkillType.Reverse] = (ai, skill) => new AISkillReverse(ai, skill),
        [SkillType.SkeletonArmy] = (ai, skill) => new AISkillSkeletonArmy(ai, skill),
        [SkillType.Teleport] = (ai, skill) => new AISkillTeleport(ai, skill),
        [SkillType.ThrowBack] = (ai, skill) => new AISkillReverse(ai, skill),
        [SkillType.UfoTower] = (ai, skill) => new AISkillReverse(ai, skill),
        [SkillType.WarChains] = (ai, skill) => new AISkillWarChains(ai, skill),
    };

    private readonly AIBase ai;
    private readonly List<AISkillAssistantBase> skillAssistants = [];

    public AISkillAssistant(AIBase ai)
    {
        this.ai = ai;
        foreach (var skill in ai.battle.skills.items)
            if (skill.owner == ai.player && rules.TryGetValue(skill.skillData.botSkill, out var create))
                skillAssistants.Add(create(ai, skill));
        // The skills of the last slots are the strongest, so they have the first choice.
        skillAssistants.Reverse();
    }

    /// <summary>Whether computer players know when and where to cast such a skill. Otherwise they never do.</summary>
    public static bool IsKnown(SkillType kind) => rules.ContainsKey(kind);

    public void Update(float deltaTime)
    {
        if (skillAssistants.Count == 0 || !ai.player.army.hasAnyUnits) return;
        foreach (var assistant in skillAssistants) assistant.Update();
        foreach (var assistant in skillAssistants) assistant.UpdateTick(deltaTime);
    }
}
