using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Shows the effect of a card in a demo match and in words, the improvements of its next level, and the upgrade button.</summary>
internal sealed class CardInfoComponent : PanelComponent
{
    /// <summary>The minimum width of the window for texts of normal size.</summary>
    private const float Roomy = 960;

    private readonly CardDemoComponent demo;
    private readonly CardLevelsComponent levels = new();
    private readonly TextComponent text = new() { maxLines = 4, bestFit = true };
    private readonly TalentGrowthText growth = new() { maxLines = 4 };
    private readonly GearBonusText gearBonus = new() { maxLines = 3 };
    private readonly TextComponent wanted = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly ListComponent table = new() { template = () => new SkillParameterItemComponent(), layout = LineLayout.Column(0) };
    private readonly ActionButtonsComponent actionButtons = new();
    private readonly BuyCopiesComponent copies = new();
    private readonly CardSourceComponent source = new();
    private DeckCard? card;
    private SlotSkillInfo? skill;
    private ImprovedSkill? improved;

    public CardInfoComponent(Pictures pictures)
    {
        layout = LineLayout.Column(Theme.smallGap);
        padding = (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 4);
        demo = Add(new CardDemoComponent(pictures).Grow());
        Add(text);
        Add(growth);
        Add(gearBonus);
        Add(wanted);
        Add(table);
        Add(copies);
        Add(levels.Align(Align.Center)); // below everything that differs between levels, so that the dots and buttons don't move
        Add(actionButtons);
        Add(source);
    }

    public void SetInfo(DeckCard card, Deck deck)
    {
        var state = deck.GetState(card);
        improved = deck.FindImproved(card);
        ShowSkill(card, card.GetSkill(state.level)!);
        ShowLevels(state.level, int.Max(1, state.level));
        gearBonus.SetInfo(improved);
        var quest = state.isWanted ? SocialUtils.player.quests.GetQuestForSkill(card.clientId) : null;
        wanted.active = quest != null;
        wanted.SetText("Deck|Wanted", quest?.maxProgress - quest?.progress ?? 0);
        var owned = state.level > 0 ? SocialUtils.player.skills.GetSkillById(card.clientId) : null;
        ShowGrowth(owned);
        source.SetInfo(owned == null && state != default ? CardSource.Find(card, deck.hero) : null);
    }

    /// <summary>Uses a smaller font in a narrow window, so that the texts fit.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var role = window?.size.x < Roomy ? TextRole.Small : TextRole.Body;
        if (text.role != role) text.role = role;
        for (var i = 0; i < table.Count; i++) table.GetItem<SkillParameterItemComponent>(i).isSmall = role == TextRole.Small;
        return base.Measure(available);
    }

    private void ShowSkill(DeckCard card, SlotSkillInfo skill)
    {
        if (this.skill != skill) demo.SetCard(card, skill); // otherwise the current demo continues
        (this.card, this.skill) = (card, skill);
        var atWork = improved?.Create(skill) ?? skill.GetSkillData(heroSkinIndex: 0)!;
        demo.SetNumbers(card.info.cost, atWork.cooldown);
        text.SetText(() => skill.Describe(atWork));
        growth.SetCard(card);
    }

    private void ShowLevels(int reached, int shown)
    {
        var header = card!.rarity == null ? null : SkillsManager.GetSkill(card.clientId); // talents have no levels
        levels.active = header != null;
        if (header == null) return;
        levels.SetInfo(card, header.levels!.Length, reached, shown, level =>
        {
            ShowSkill(card, header.GetLevelInfo(level)!);
            ShowLevels(reached, level);
            ShowSteps(header, level);
        });
    }

    private void ShowSteps(HeroEquipSkillHeader header, int level)
    {
        var rows = SkillUpgrade.Find(header, level, improved);
        table.active = rows.Length > 0;
        table.Fill<SkillParameterItemComponent>(rows.Length, (row, index) => row.SetInfo(rows[index].caption, rows[index].now, rows[index].next));
    }

    private void ShowGrowth(ProfileSkill? owned)
    {
        table.active = owned is { isMaxLevel: false };
        actionButtons.active = owned != null;
        copies.SetInfo(owned);
        if (owned == null) return;
        actionButtons.SetInfo(owned);
        ShowSteps(owned.header!, owned.level);
    }
}

/// <summary>A dot for each level of a card. A press shows the card at that level.</summary>
internal sealed class CardLevelsComponent : ListComponent
{
    private const float DotSize = 30;

    public CardLevelsComponent()
    {
        template = () => new LevelDotComponent();
        layout = LineLayout.Row(0);
    }

    /// <param name="reached">The level that the player has reached.</param>
    /// <param name="shown">The level that is shown now.</param>
    public void SetInfo(DeckCard card, int count, int reached, int shown, Action<int> choose)
        => Fill<LevelDotComponent>(count, (dot, index) =>
        {
            dot.SetInfo(index + 1, isReached: index < reached, isShown: index + 1 == shown, choose);
            dot.meaning = Localization.Get(card.Learns(index + 1) ? "Deck|LevelWithNews" : "Deck|LevelOf", index + 1, count);
        });

    /// <summary>Hides the dots in a low window, where the description of the card needs the room.</summary>
    public override Vector2 Measure(Vector2 available) => WindowSystem.isScreenLow ? Vector2.zero : base.Measure(available);

    private sealed class LevelDotComponent : ButtonComponent
    {
        private const float ShownScale = 1.3f;

        private int level;

        public LevelDotComponent()
        {
            kind = ButtonKind.Bare;
            layout = StackLayout.instance;
            padding = 2;
            box.minimum = default;
            SetIcon("icon/dot");
            icon.Size(DotSize, DotSize);
        }

        public override string description => $"button \"level {level}\"";

        public void SetInfo(int level, bool isReached, bool isShown, Action<int> choose)
        {
            this.level = level;
            icon.colorMode = isReached ? ColorMode.Normal : ColorMode.Grey;
            icon.scale = Vector2.one * (isShown ? ShownScale : 1);
            SetCallback(() => choose(level));
        }
    }
}

/// <summary>Says how to get a card.</summary>
internal sealed class CardSourceComponent : WindowComponent
{
    private const float PictureSize = 60;

    private readonly ImageComponent picture = new();
    private readonly TextComponent text = new() { role = TextRole.Strong, maxLines = 3, bestFit = true };

    public CardSourceComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(text.Grow().Align(Align.Center));
    }

    /// <param name="source">Null to hide the component.</param>
    public void SetInfo(CardSource? source)
    {
        active = source != null;
        if (source == null) return;
        picture.picture = source.icon;
        text.SetText(source.text, source.parameters);
    }
}
