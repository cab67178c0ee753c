using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>The skills of all players, and their active effects.</summary>
public sealed partial class SkillsModule : ModuleBase
{
    public const int TalentSlot = 4;

    /// <summary>The first slot for boosters, which are cards for a single match.</summary>
    public const int FirstBoosterSlot = TalentSlot + 1;

    /// <summary>The maximum number of boosters. There are keys for only this many.</summary>
    public const int MaxBoosters = 2;

    /// <summary>The last slot, for a card that one of the player's rules adds.</summary>
    public const int AddedSlot = FirstBoosterSlot + MaxBoosters;

    private readonly StateObjects<SkillItem, SkillItem.Values> itemObjects;
    private readonly StateObjects<SkillElement, SkillElement.Values> elementObjects;

    public readonly SkillHistory history;
    public readonly SkillTheft theft;
    internal readonly EffectTargets links;
    internal readonly EffectUnits units;
    private readonly SkillCastReports reports;

    public SkillsModule(Battle battle) : base(battle)
    {
        itemObjects = new(battle.currentState.skills, slot => new SkillItem(this, slot));
        elementObjects = new(battle.currentState.skillElements, slot => new SkillElement(this, slot));
        history = new(battle);
        theft = new(this);
        links = new(this);
        units = new(battle);
        reports = new(this);
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public SkillCatalog catalog { get; } = new();

    /// <summary>All skills, in the order in which they were added.</summary>
    public StateObjects<SkillItem, SkillItem.Values>.List items => itemObjects.In(lists.skills);

    private ref BattleState.ObjectLists lists => ref battle.currentState.lists.value;

    public override void OnLoadBegin()
    {
        var loadout = new HeroLoadout(battle.setup);
        foreach (var player in battle.players.players)
        {
            var slots = player.heroInfo?.skills ?? [];
            for (var i = 0; i < slots.Length; i++) AddCard(player, slots[i], int.Min(i, TalentSlot));
            var boosters = player.userInfo?.hero.boosters ?? [];
            for (var i = 0; i < boosters.Length; i++) AddCard(player, loadout.FindSkill(boosters[i]), FirstBoosterSlot + i);
            AddCard(player, player.customRules.addedCard, AddedSlot);
            AddOwnSkills(player);
        }
        AddOwnSkills(battle.players.neutral);
    }

    public override void OnBattleStarted()
    {
        if (battle.isMultiplayer) catalog.Close();
        foreach (var item in items)
            foreach (var element in item.skillData.items)
                foreach (var effect in element.modificators) effect.OnBattleStarted(item.owner, element.filter);
    }

    public override void AdvanceTick(float deltaTime)
    {
        foreach (var item in items) item.AdvanceTick(deltaTime);
    }

    public override void Update(float deltaTime)
    {
        if (battle.setup.matchingParameters.real && !battle.HasMode(Battle.Mode.Replay)) reports.Update();
    }

    /// <summary>The index after the player's last slot. Some of the slots before it may be empty.</summary>
    public static int GetSlotsEnd(Player player)
        => player.customRules.addedCard != null ? AddedSlot + 1 : FirstBoosterSlot + (player.userInfo?.hero.boosters.Length ?? 0);

    public SkillItem GetItem(int index) => itemObjects[index];

    public SkillElement GetElement(int slot) => elementObjects[slot];

    /// <summary>The active element with this id, or null if it has ended. Its slot may have been reused.</summary>
    internal SkillElement? FindRunning(int slot, int uniqueId)
        => GetElement(slot) is { values.isComplete: false } element && element.values.uniqueId == uniqueId ? element : null;

    internal StateObjects<SkillElement, SkillElement.Values>.List GetElements(in StateList list) => elementObjects.In(list);

    internal SkillElement CreateElement(SkillItem item, int index)
    {
        var element = elementObjects[battle.currentState.skillElements.Add(ref item.values.elements)];
        element.Init(item, index);
        return element;
    }

    /// <summary>Ends all active effects of the player's skills.</summary>
    internal void End(Player player)
    {
        foreach (var item in items)
            if (item.owner == player)
                foreach (var element in item.elements) element.Deactivate();
    }

    /// <summary>
    /// Restarts the cooldowns of all the player's skills. Each cooldown begins at the skill's <see cref="SkillData.startCooldown"/>.
    /// </summary>
    public void ResetCooldown(Player player)
    {
        foreach (var item in items)
            if (item.owner == player) item.ResetCooldown();
    }

    internal void Remove(SkillElement element)
    {
        battle.triggers.OnSkillStopped(element.skillItem.index);
        foreach (var effect in element.modificators) Remove(effect);
        battle.currentState.skillElements.Remove(ref element.skillItem.values.elements, element.slot);
    }

    private void AddCard(Player player, SlotSkillInfo? chosen, int slot)
    {
        if (chosen == null) return;
        var (rules, card) = (player.customRules.skills, player.customRules.skills.ReplaceCard(chosen));
        if (card.GetSkillData(SlotSkillInfo.NoSkin, rules.GetUpgrades(card)) is { } skill)
            AddItem(player, catalog.Add(skill, card), slot);
    }

    /// <summary>Adds the skills that the player's rules cast automatically.</summary>
    private void AddOwnSkills(Player player)
    {
        foreach (var skill in player.customRules.ownSkills) AddCustomSkill(player, skill);
    }

    /// <param name="number">The index of the skill in the <see cref="catalog"/>.</param>
    internal SkillItem AddItem(Player owner, int number, int slotIndex)
    {
        var skill = catalog[number].data;
        var item = itemObjects[battle.currentState.skills.Add(ref lists.skills)];
        item.values = new()
        {
            owner = owner.index,
            skill = number,
            slotIndex = slotIndex,
            cooldown = skill.initialCooldown,
            isFirstCooldown = true,
            isInfinityCooldown = skill.initialCooldown < 0,
            overrideSkillIndex = -1,
            usesLeft = -1,
        };
        return item;
    }
}
