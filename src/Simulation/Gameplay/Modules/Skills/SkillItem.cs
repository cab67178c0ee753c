using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills;

/// <summary>One skill of one player in a match: when it is ready, and what it does at the moment.</summary>
public sealed class SkillItem(SkillsModule module, int index)
{
    /// <summary>The place of the skill among the records of all skills.</summary>
    public readonly int index = index;

    public Battle battle => module.battle;

    public ref Values values => ref battle.currentState.skills[index];

    public Player owner => battle.players.GetByIndex(values.owner)!;

    public SkillData skillData => module.catalog[values.skill].data;

    /// <summary>The card of the skill; none for a skill that no player has brought along.</summary>
    public SlotSkillInfo? skillInfo => module.catalog[values.skill].card;

    /// <summary>The parts of the skill that are at work, in the order in which they were cast.</summary>
    public Shells<SkillElement, SkillElement.Values>.List elements => module.GetElements(values.elements);

    public float cooldown
    {
        get => values.cooldown;
        set => values.cooldown = value;
    }

    /// <summary>The seconds from a cast until the skill is ready again, as things stand now.</summary>
    public float cooldownAfterCast => skillData.cooldown / GetCooldownSpeed(isFirst: false);

    /// <summary>The seconds until the player can cast the skill, as far as time decides that.</summary>
    public float timeToWait => skillData.isSpecial ? float.Max(cooldown, owner.values.specialSkillCooldown) : cooldown;

    /// <summary>How ready the skill is, up to 1.</summary>
    public float cooldownProgress => skillData.cooldown <= 0 ? 1 : 1 - timeToWait / skillData.cooldown;

    /// <summary>The skill will not be ready again, whatever the player does.</summary>
    public bool isLocked => values.isInfinityCooldown || values.usesLeft == 0;

    /// <summary>The player can't cast the skill now, whatever they have collected. What nobody carries is cast by the match itself.</summary>
    public bool isForbidden
        => values.slotIndex >= 0 && ((owner.values.forbiddenSlots >> values.slotIndex & 1) != 0 || !owner.energy.canUseSkills);

    /// <summary>Whether the player has enough for a cast. A special skill costs nothing that players collect: they wait for it.</summary>
    private bool canBePaid
        => skillData.isSpecial ? owner.values.specialSkillCooldown <= 0 : owner.energy.skillEnergy >= GetSkillEnergy();

    /// <summary>Whether a cast would come to nothing now, wherever it is.</summary>
    public bool isInVain
    {
        get
        {
            foreach (var element in skillData.items)
                foreach (var effect in element.modificators)
                    if (!effect.CanBegin(this)) return true;
            return false;
        }
    }

    /// <summary>Whether the player can pay for a cast, and if asked, whether the skill is ready.</summary>
    public bool CanBeActivated(bool checkCooldown)
        => owner.info.isNeutral || (values.usesLeft != 0 && !isForbidden && (!checkCooldown || cooldown <= 0) && canBePaid);

    /// <summary>The energy that a cast costs. A skill that has taken the place of another costs as much as that.</summary>
    public float GetSkillEnergy()
    {
        var paid = values.isOverrideSkill ? module.FindOriginalItem(owner, values.slotIndex) : this;
        return paid?.skillInfo?.skillDescription is { } card ? owner.customRules.skills.GetCardCost(card.cost, values.slotIndex) : 0;
    }

    /// <summary>Lets the player wait for the skill, and after a special one for all special skills.</summary>
    internal void RestartCooldown(float seconds)
    {
        cooldown = seconds;
        if (skillData.isSpecial) owner.values.specialSkillCooldown = seconds;
    }

    /// <summary>Makes the skill as ready as when the match began: what makes the first wait shorter counts again.</summary>
    internal void StartAnew()
    {
        RestartCooldown(skillData.startCooldown);
        values.isFirstCooldown = true;
    }

    /// <summary>Casts one part of the skill.</summary>
    /// <param name="force">The player casts it whatever it costs, and pays nothing.</param>
    /// <returns>None when there is no such part, or the player can't cast it now.</returns>
    public SkillElement? ActivateElement(int elementIndex, Vector2 position, bool isActivatedByPlayer, bool force, bool checkCooldown)
    {
        if (elementIndex < 0 || elementIndex >= skillData.items.Length) return null;
        if (!force && (!CanBeActivated(checkCooldown) || isInVain)) return null;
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

    /// <summary>Brings the skill nearer to its next cast, unless another has its place.</summary>
    private void CoolDown(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.cooldown <= 0) values.isFirstCooldown = false;
        else if (values.overrideSkillIndex < 0) values.cooldown -= GetCooldownSpeed(values.isFirstCooldown) * deltaTime;
    }

    /// <summary>How much faster than its record says the skill becomes ready for its owner now.</summary>
    /// <param name="isFirst">The player waits for their first cast: some rules make only that wait shorter.</param>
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

        /// <summary>The number of the skill in the match's <see cref="SkillCatalog"/>.</summary>
        public int skill;

        /// <summary>
        /// The slot of the skill: 0 to 3 for the cards, 4 for the talent, those after it for cards of this match alone, and -1 for a skill that
        /// nobody carries.
        /// </summary>
        public int slotIndex;

        /// <summary>Seconds until the skill is ready.</summary>
        public float cooldown;

        /// <summary>The index of the skill that has taken the place of this one, or -1.</summary>
        public int overrideSkillIndex;

        /// <summary>How often the skill can still be cast; -1 without a limit. Lessons and special rules set it.</summary>
        public int usesLeft;

        /// <summary>How many parts of the skill were ever cast.</summary>
        public int totalElementCount;
        public StateList elements;
        public bool isFirstCooldown;
        public bool isInfinityCooldown;

        /// <summary>Sudden death doesn't make the skill ready sooner.</summary>
        public bool ignoreSuddenDeath;

        /// <summary>The skill has taken the place of another.</summary>
        public bool isOverrideSkill;
    }
}
