using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Introduces a hero, their default cards and their talents. A button starts a practice battle with the hero.</summary>
public sealed class CraftContentComponent : WindowComponent
{
    private const float PersonShare = 0.3f, MinPersonSize = 250;

    /// <summary>The least width with room for the hero's picture.</summary>
    private const float Roomy = 900;

    private const float MaxTraySize = 230;

    private readonly HeroViewComponent figure = new() { applyGrayscale = false };
    private readonly TextComponent descriptionText = new() { bestFit = true }, source = new() { role = TextRole.Small, bestFit = true };
    private readonly Group person = new() { layout = LineLayout.Column(0) };
    private readonly PanelComponent panel = new() { layout = LineLayout.Column(Theme.smallGap, Align.Center), padding = Theme.gap };
    private readonly PanelComponent tray = new(PanelKind.Wood) { padding = (12, 12, 12, 19) };
    private readonly ListComponent cards = new() { layout = new CardsLayout(Theme.gap) };
    private readonly ImprovedSkillComponent shown;
    private readonly PracticeBattleButtonComponent practice;
    private readonly HoverDelay hover = new();
    private ProfileHero? hero;
    private ImprovedSkill[] skills = [];
    private int chosen;

    public CraftContentComponent(Pictures pictures)
    {
        layout = LineLayout.Row(Theme.gap);
        Add(person);
        person.Add(figure.Grow());
        practice = new(pictures) { kind = ButtonKind.Next };
        person.Add(panel);
        panel.Add(descriptionText);
        panel.Add(source);
        panel.Add(practice.Align(Align.Center));
        var skills = Add(new Group { layout = LineLayout.Column(Theme.gap) }.Grow());
        skills.Add(tray).Add(cards);
        var titles = new SharedFontSize();
        cards.template = () => new CardItemComponent(titles);
        shown = skills.Add(new ImprovedSkillComponent(pictures).Grow());
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.SkillCardsChanged, CallbackEventType.PassiveSkillsChanged,
            CallbackEventType.HeroInventoryChanged);
    }

    private IEnumerable<CardItemComponent> items => Enumerable.Range(0, cards.Count).Select(cards.GetItem<CardItemComponent>);

    /// <summary>Makes the tray no higher than needed for a single row with all cards.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var width = MathF.Max(MinPersonSize, available.x * PersonShare);
        person.Width(width);
        figure.active = source.active = available.x >= Roomy;
        panel.Grow(figure.active ? 0 : 1);
        var space = available.x - width - Theme.gap - tray.padding.size.x;
        tray.Height(MathF.Min(MaxTraySize, ((space + Theme.gap) / skills.Length - Theme.gap) / CardComponent.Aspect + tray.padding.size.y));
        return base.Measure(available);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        chosen = 0;
        Refresh();
    }

    /// <summary>Shows cards immediately when they are selected with keys or a gamepad.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (LastInputDevice.isSelecting && part is CardItemComponent item) Show(item);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (hover.HasStopped(elapsed) && items.FirstOrDefault(item => item.state == ButtonState.Highlighted) is { } item) Show(item);
    }

    private void Refresh()
    {
        if (hero?.info is not { } info) return;
        figure.SetInfo(info);
        practice.hero = info;
        descriptionText.SetText(info.GetDescription());
        ShowSource(hero);
        skills =
        [
            .. info.startSkills.Select((card, slot) => new ImprovedSkill(hero, DeckCard.Of(card)!, slot)),
            .. (info.talentSkills ?? []).Select(talent => new ImprovedSkill(hero, DeckCard.Of(talent.skill)!, Deck.TalentSlot)),
        ];
        cards.Fill<CardItemComponent>(skills.Length, (item, index) =>
        {
            item.SetInfo(skills[index].card, new(skills[index].card.ownLevel));
            item.SetCallback(() => Show(item));
        });
        ShowChosen();
    }

    /// <summary>Says how to get the hero, or how to get more souls if the hero has already joined.</summary>
    private void ShowSource(ProfileHero hero)
    {
        if (hero.CanPlay()) source.SetText("Details|Souls");
        else if (hero.item.unlockLevel > 0) source.SetText(() => NextHero.Describe(hero.info!));
        else source.SetValue("");
    }

    private void Show(CardItemComponent item)
    {
        var index = Array.FindIndex(skills, skill => skill.card == item.card);
        if (index == chosen) return;
        chosen = index;
        ShowChosen();
    }

    private void ShowChosen()
    {
        foreach (var (index, item) in items.Index()) item.isChosen = index == chosen;
        shown.SetInfo(skills[chosen]);
    }
}

/// <summary>Describes a skill as a certain hero uses it.</summary>
internal sealed class ImprovedSkillComponent : PanelComponent
{
    /// <summary>
    /// If the area is narrower than Roomy, or its height is more than Tall times its width, the text is below the demo match instead of beside it.
    /// </summary>
    private const float Roomy = 600, Tall = 0.62f;

    private readonly CardDemoComponent demo;
    private readonly Group texts = new() { layout = LineLayout.Column(Theme.smallGap) };
    private readonly TalentGrowthText growth = new();
    private readonly TextComponent text = new() { role = TextRole.Story, bestFit = true },
        learned = new() { role = TextRole.Small, color = Theme.goodInk, bestFit = true };
    private readonly GearBonusText gearBonus = new();

    public ImprovedSkillComponent(Pictures pictures)
    {
        padding = Theme.gap;
        demo = Add(new CardDemoComponent(pictures).Grow(3));
        Add(texts.Align(Align.Stretch, Align.Center));
        texts.Add(text);
        texts.Add(growth);
        texts.Add(learned);
        texts.Add(gearBonus);
    }

    public void SetInfo(ImprovedSkill improved)
    {
        var skill = improved.Create();
        demo.SetCard(improved.card, improved.skill);
        demo.SetNumbers(improved.card.info.cost, skill.cooldown);
        text.SetText(() => improved.skill.Describe(skill));
        growth.SetCard(improved.card);
        var lessons = improved.learned;
        learned.active = lessons.Length > 0;
        learned.SetText(() => Localization.Get("Details|Learned", string.Join(", ", lessons.Select(skill => Localization.Get(skill.GetTitle())))));
        gearBonus.SetInfo(improved);
    }

    /// <summary>Places the text here, because only now the size is final.</summary>
    protected override void ArrangeParts()
    {
        var isColumn = size.x < Roomy || size.y > size.x * Tall;
        layout = new LineLayout(isColumn, Theme.gap);
        texts.Grow(isColumn ? 0 : 2);
        text.role = size.x < Roomy ? TextRole.Small : TextRole.Story;
        base.ArrangeParts();
    }
}
