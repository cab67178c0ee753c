using KX;
using VL2.Database.Skills;

namespace VL2.Database.EnergySkills;

public sealed partial class SkillItem
{
    /// <summary>Casts one part of the skill.</summary>
    /// <param name="force">The player casts it whatever it costs, and pays nothing.</param>
    /// <returns>None when there is no such part, or the player can't cast it now.</returns>
    public SkillElement? ActivateElement(int elementIndex, Vector2 position, bool isActivatedByPlayer, bool force, bool checkCooldown)
    {
        if (elementIndex < 0 || elementIndex >= skillData.items.Length || (!force && (!CanBeActivated(checkCooldown) || isInVain))) return null;
        var element = module.CreateElement(this, elementIndex);
        element.OnActivate(position, isActivatedByPlayer, force);
        return element;
    }

    /// <summary>Casts all parts that cost something, for skills that nobody aims.</summary>
    /// <returns>Whether any was cast.</returns>
    public bool ActivateEnergySpendElements(Vector2 position, List<SkillElement>? activatedElements, bool checkCooldown)
    {
        activatedElements?.Clear();
        var isAnyCast = false;
        for (var i = 0; i < skillData.items.Length; i++)
        {
            if (!skillData.items[i].isSpendsEnergy || ActivateElement(i, position, false, false, checkCooldown) is not { } element) continue;
            activatedElements?.Add(element);
            isAnyCast = true;
        }
        return isAnyCast;
    }

    /// <summary>Lets the skill act on one target, free of charge.</summary>
    public void ActivateAt(IModifiable target, bool onlySpend)
    {
        for (var i = 0; i < skillData.items.Length; i++)
            if (!onlySpend || skillData.items[i].isSpendsEnergy) module.CreateElement(this, i).ActivateAt(target);
    }

    public void AdvanceTick(float deltaTime)
    {
        foreach (var element in elements)
        {
            element.AdvanceTick(deltaTime);
            battle.host.work.OnStep();
        }
        foreach (var element in elements)
            if (element.values.isComplete) module.Remove(element);
        CoolDown(deltaTime);
    }

    /// <summary>A skill doesn't cool down while another has its place.</summary>
    private void CoolDown(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.cooldown <= 0) values.isFirstCooldown = false;
        else if (values.overrideSkillIndex < 0) values.cooldown -= GetCooldownSpeed() * deltaTime;
    }

    /// <summary>How much faster than its record says the skill becomes ready for its owner now.</summary>
    private float GetCooldownSpeed()
    {
        var player = owner;
        var speed = player.customRules.skills.GetCooldownFactor(values.slotIndex, values.isFirstCooldown)
            * player.values.skillCooldownCoefficient * player.values.passiveSkills.skillsCooldown;
        return speed * (values.ignoreSuddenDeath ? 1 : battle.time.GetSuddenDeathFactor());
    }
}
