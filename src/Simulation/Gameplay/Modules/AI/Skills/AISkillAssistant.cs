using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Skills;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Casts the skills of a computer player's hero, and saves energy for those that cost much.</summary>
public sealed partial class AISkillAssistant(AIBase ai)
{
    /// <summary>Seconds that the player waits for a good chance to cast the skill for which energy was saved.</summary>
    private const float LongestPatience = 25;

    private readonly int slots = SkillsModule.GetSlotsEnd(ai.player);

    /// <summary>The slot for whose skill energy is saved at the moment. Otherwise nothing would be left for those that cost much.</summary>
    private int savingSlot = int.Min((int)ai.module.GetRandom(0, SkillsModule.TalentSlot + 1), SkillsModule.TalentSlot);
    private float patience = LongestPatience;

    /// <summary>The rules of all skills that were ever in a slot: a stolen one goes, and can come back.</summary>
    private readonly List<AISkillAssistantBase> skillAssistants = [];

    public void Update(float deltaTime)
    {
        if (!ai.player.army.hasAnyUnits) return;
        foreach (var assistant in skillAssistants) assistant.Update();
        var reserve = FindAssistant(savingSlot) is { skill.cooldown: <= 0 } saved ? saved.skill.GetSkillEnergy() : 0;
        for (var slot = slots - 1; slot >= 0; slot--)
            if (FindAssistant(slot) is { } assistant) assistant.UpdateTick(deltaTime, slot == savingSlot || assistant.isStolen ? 0 : reserve);
        ChooseSavingSlot(deltaTime);
    }

    private void ChooseSavingSlot(float deltaTime)
    {
        if (FindAssistant(savingSlot) is { skill.cooldown: <= 0 } saved)
        {
            if (!saved.isLooking) return;
            patience -= deltaTime;
            if (patience > 0) return;
        }
        savingSlot = (savingSlot + 1) % slots;
        patience = LongestPatience;
    }

    /// <summary>The rule of the skill that lies in the slot at the moment, if there is one.</summary>
    private AISkillAssistantBase? FindAssistant(int slot)
        => ai.battle.skills.FindItemBySlotIndex(ai.player, slot) is { } skill ? FindAssistant(skill) : null;

    private AISkillAssistantBase? FindAssistant(SkillItem skill)
    {
        foreach (var known in skillAssistants) // in each frame, so without a function that would be garbage afterwards
            if (known.skill == skill) return known;
        if (AISkillRules.Create(ai, skill) is not { } created) return null;
        skillAssistants.Add(created);
        return created;
    }
}
