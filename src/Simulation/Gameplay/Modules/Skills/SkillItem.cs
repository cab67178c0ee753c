using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills;

/// <summary>A skill of a player in a match, with its cooldown and active elements.</summary>
public sealed class SkillItem(SkillsModule module, int index)
{
    /// <summary>The index of the skill in the state.</summary>
    public readonly int index = index;

    public Battle battle => module.battle;

    public ref Values values => ref battle.currentState.skills[index];

    public Player owner => battle.players.GetByIndex(values.owner)!;

    public SkillData skillData => module.catalog[values.skill].data;

    /// <summary>The card of the skill, if it has one.</summary>
    public SlotSkillInfo? skillInfo => module.catalog[values.skill].card;

    /// <summary>The elements in the order in which they were cast. Those that have just ended can still be included.</summary>
    public StateObjects<SkillElement, SkillElement.Values>.List elements => module.GetElements(values.elements);

    public float cooldown
    {
        get => values.cooldown;
        set => values.cooldown = value;
    }

    /// <summary>The cooldown after a cast in seconds, with all current bonuses.</summary>
    public float cooldownAfterCast => skillData.cooldown / GetCooldownSpeed(isFirst: false);

    /// <summary>The seconds until the cooldown is over, with all current bonuses. For a special skill, the shared cooldown counts, too.</summary>
    public float cooldownLeft => float.Max(cooldown / GetCooldownSpeed(values.isFirstCooldown), sharedCooldown);

    /// <summary>The progress of the cooldown, up to 1.</summary>
    public float cooldownProgress => skillData.cooldown <= 0 ? 1 : 1 - float.Max(cooldown, sharedCooldown) / skillData.cooldown;

    private float sharedCooldown => skillData.isSpecial ? owner.values.specialSkillCooldown : 0;

    /// <summary>Whether the skill has no casts left, or never becomes ready.</summary>
    public bool isLocked => values.isInfinityCooldown || values.usesLeft == 0;

    /// <summary>
    /// Whether the player isn't allowed to cast the skill, regardless of energy. Skills without a slot are cast by the match itself and are never
    /// forbidden.
    /// </summary>
    public bool isForbidden
        => values.slotIndex >= 0 && ((owner.values.forbiddenSlots >> values.slotIndex & 1) != 0 || !owner.energy.canUseSkills);

    /// <summary>Whether the player has enough energy. Special skills need none, but share a cooldown.</summary>
    private bool canBePaid
        => skillData.isSpecial ? owner.values.specialSkillCooldown <= 0 : owner.energy.skillEnergy >= GetSkillEnergy();

    /// <summary>Whether a cast would currently be pointless, because one of the skill's effects can't start.</summary>
    public bool isPointless
    {
        get
        {
            foreach (var element in skillData.items)
                foreach (var effect in element.modificators)
                    if (!effect.CanBegin(this)) return true;
            return false;
        }
    }

    /// <summary>
    /// Whether the player is allowed to cast the skill and can pay for it. With <paramref name="checkCooldown"/>, the skill must also be ready.
    /// </summary>
    public bool CanBeActivated(bool checkCooldown)
        => owner.info.isNeutral || (values.usesLeft != 0 && !isForbidden && (!checkCooldown || cooldown <= 0) && canBePaid);

    /// <summary>The energy cost of a cast. A skill that replaces another one costs as much as the replaced skill.</summary>
    public float GetSkillEnergy()
    {
        var paid = values.isOverrideSkill ? module.FindOriginalItem(owner, values.slotIndex) : this;
        return paid?.skillInfo?.skillDescription is { } card ? owner.customRules.skills.GetCardCost(card.cost, values.slotIndex) : 0;
    }

    /// <summary>Restarts the cooldown. A special skill also restarts the cooldown that all special skills of the player share.</summary>
    internal void RestartCooldown(float seconds)
    {
        cooldown = seconds;
        if (skillData.isSpecial) owner.values.specialSkillCooldown = seconds;
    }

    /// <summary>Restarts the cooldown with <see cref="SkillData.startCooldown"/>. The bonuses for the first cooldown apply again.</summary>
    internal void ResetCooldown()
    {
        RestartCooldown(skillData.startCooldown);
        values.isFirstCooldown = true;
    }

    /// <summary>Casts an element of the skill.</summary>
    /// <param name="force">Casts the element even if the player can't do so now, for free and without restarting the cooldown.</param>
    /// <returns>Null if there is no such element, or the player can't cast it now.</returns>
    public SkillElement? ActivateElement(int elementIndex, Vector2 position, bool isActivatedByPlayer, bool force, bool checkCooldown)
    {
        if (elementIndex < 0 || elementIndex >= skillData.items.Length) return null;
        if (!force && (!CanBeActivated(checkCooldown) || isPointless)) return null;
        var element = module.CreateElement(this, elementIndex);
        element.OnActivate(position, isActivatedByPlayer, force);
        return element;
    }

    /// <summary>Tries to cast all elements that cost energy.</summary>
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

    /// <summary>
    /// Applies the skill to a single target for free. With <paramref name="onlySpend"/>, only the elements that usually cost energy are applied.
    /// </summary>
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
            battle.host.watchdog.OnStep();
        }
        foreach (var element in elements)
            if (element.values.isComplete) module.Remove(element);
        CoolDown(deltaTime);
    }

    /// <summary>Advances the cooldown, unless another skill replaces this one.</summary>
    private void CoolDown(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.cooldown <= 0) values.isFirstCooldown = false;
        else if (values.overrideSkillIndex < 0) values.cooldown -= GetCooldownSpeed(values.isFirstCooldown) * deltaTime;
    }

    /// <summary>The factor by which all current bonuses speed up the cooldown.</summary>
    /// <param name="isFirst">Whether this is the first cooldown, for which some rules have a bonus.</param>
    private float GetCooldownSpeed(bool isFirst)
    {
        var player = owner;
        var speed = player.customRules.skills.GetCooldownFactor(values.slotIndex, isFirst)
            * player.values.skillCooldownCoefficient * player.values.passiveSkills.skillsCooldown;
        return speed * (values.ignoreSuddenDeath ? 1 : battle.time.GetSuddenDeathFactor());
    }

    public struct Values
    {
        public int owner;

        /// <summary>The index of the skill in the match's <see cref="SkillCatalog"/>.</summary>
        public int skill;

        /// <summary>
        /// The slot of the skill: 0 to 3 for cards, 4 for the talent, higher ones for additional cards, and -1 for skills without a slot.
        /// </summary>
        public int slotIndex;

        /// <summary>The remaining cooldown in seconds, without the bonuses that speed it up.</summary>
        public float cooldown;

        /// <summary>The index of the skill that replaces this one, or -1.</summary>
        public int overrideSkillIndex;

        /// <summary>The number of casts left; -1 for no limit.</summary>
        public int usesLeft;

        /// <summary>The number of elements cast so far.</summary>
        public int totalElementCount;
        public StateList elements;
        public bool isFirstCooldown;
        public bool isInfinityCooldown;

        /// <summary>Whether sudden death doesn't speed up the cooldown.</summary>
        public bool ignoreSuddenDeath;

        /// <summary>Whether the skill replaces another one.</summary>
        public bool isOverrideSkill;
    }
}
