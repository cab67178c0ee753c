using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Skills;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Casts the skills of a computer player, and saves energy for one of them at a time.</summary>
public sealed partial class AISkillAssistant(AIBase ai)
{
    /// <summary>For at most this many seconds, energy is saved for a skill that waits for a good moment.</summary>
    private const float MaxSavingTime = 25;

    private readonly int slots = SkillsModule.GetSlotsEnd(ai.player);

    /// <summary>The slot of the skill for which energy is currently saved, so that cheap skills don't use it up.</summary>
    private int savingSlot = int.Min((int)ai.module.GetRandom(0, SkillsModule.TalentSlot + 1), SkillsModule.TalentSlot);
    private float savingTimeLeft = MaxSavingTime;

    /// <summary>The rules of all skills that have been in a slot. They are kept, since a stolen skill disappears but can return.</summary>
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
            savingTimeLeft -= deltaTime;
            if (savingTimeLeft > 0) return;
        }
        savingSlot = (savingSlot + 1) % slots;
        savingTimeLeft = MaxSavingTime;
    }

    /// <summary>The rule of the skill that is currently in the slot, or null.</summary>
    private AISkillAssistantBase? FindAssistant(int slot)
        => ai.battle.skills.FindItemBySlotIndex(ai.player, slot) is { } skill ? FindAssistant(skill) : null;

    private AISkillAssistantBase? FindAssistant(SkillItem skill)
    {
        foreach (var known in skillAssistants) // called in every update, so there is no lambda that would allocate memory
            if (known.skill == skill) return known;
        if (AISkillRules.Create(ai, skill) is not { } created) return null;
        skillAssistants.Add(created);
        return created;
    }
}
