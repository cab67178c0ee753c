using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>The skills of all players, and what they do at the moment.</summary>
public sealed partial class SkillsModule : ModuleBase
{
    public const int TalentSlot = 4;

    /// <summary>The first slot of the cards that players have for this match alone. They lie behind the talent.</summary>
    public const int FirstBoosterSlot = TalentSlot + 1;

    /// <summary>How many cards for this match alone a player can have: there are keys for so many.</summary>
    public const int MostBoosters = 2;

    /// <summary>The slot of a card that a rule adds, such as that of an artifact. It lies behind all others.</summary>
    public const int AddedSlot = FirstBoosterSlot + MostBoosters;

    private readonly Shells<SkillItem, SkillItem.Values> itemShells;
    private readonly Shells<SkillElement, SkillElement.Values> elementShells;

    public readonly SkillHistory history;
    public readonly SkillTheft theft;
    internal readonly EffectLinks links;
    internal readonly EffectUnits units;
    private readonly SkillReports reports;

    public SkillsModule(Battle battle) : base(battle)
    {
        itemShells = new(battle.currentState.skills, slot => new SkillItem(this, slot));
        elementShells = new(battle.currentState.skillElements, slot => new SkillElement(this, slot));
        history = new(battle);
        theft = new(this);
        links = new(this);
        units = new(battle);
        reports = new(this);
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public SkillCatalog catalog { get; } = new();

    /// <summary>All skills, player after player, each in the order of the slots. Those that came during the match follow.</summary>
    public Shells<SkillItem, SkillItem.Values>.List items => itemShells.In(lists.skills);

    private ref BattleState.Lists lists => ref battle.currentState.lists.value;

    public override void OnLoadBegin()
    {
        var equipment = new HeroEquipment(battle.setup);
        foreach (var player in battle.players.players)
        {
            var slots = player.heroInfo?.skills ?? [];
            for (var i = 0; i < slots.Length; i++) AddCard(player, slots[i], int.Min(i, TalentSlot));
            var boosters = player.userInfo?.hero.boosters ?? [];
            for (var i = 0; i < boosters.Length; i++) AddCard(player, equipment.FindSkill(boosters[i]), FirstBoosterSlot + i);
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

    /// <summary>All that the player has to cast lies in slots before this one. Some of them may be empty.</summary>
    public static int GetSlotsEnd(Player player)
        => player.customRules.addedCard != null ? AddedSlot + 1 : FirstBoosterSlot + (player.userInfo?.hero.boosters.Length ?? 0);

    public SkillItem GetItem(int index) => itemShells[index];

    public SkillElement GetElement(int slot) => elementShells[slot];

    /// <summary>The part of a skill that has this number; none once it has ended, though another may have its slot by now.</summary>
    internal SkillElement? FindRunning(int slot, int uniqueId)
        => GetElement(slot) is { values.isComplete: false } element && element.values.uniqueId == uniqueId ? element : null;

    internal Shells<SkillElement, SkillElement.Values>.List GetElements(in StateList list) => elementShells.In(list);

    internal SkillElement CreateElement(SkillItem item, int index)
    {
        var element = elementShells[battle.currentState.skillElements.Add(ref item.values.elements)];
        element.Init(item, index);
        return element;
    }

    /// <summary>Ends all that the player's skills do at the moment.</summary>
    internal void End(Player player)
    {
        foreach (var item in items)
            if (item.owner == player)
                foreach (var element in item.elements) element.Deactivate();
    }

    /// <summary>Lets all skills of the player get ready anew, or be ready at once.</summary>
    public void ResetCooldown(Player player)
    {
        foreach (var item in items)
            if (item.owner == player) item.StartAnew();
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

    /// <summary>Adds the skills that rules of the player cast by themselves.</summary>
    private void AddOwnSkills(Player player)
    {
        foreach (var skill in player.customRules.ownSkills) AddCustomSkill(player, skill);
    }

    /// <param name="number">The number of the skill in the <see cref="catalog"/>.</param>
    internal SkillItem AddItem(Player owner, int number, int slotIndex)
    {
        var skill = catalog[number].data;
        var item = itemShells[battle.currentState.skills.Add(ref lists.skills)];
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
