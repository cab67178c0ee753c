using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Who a hero is, what they can do, and a way to try them at once.</summary>
public sealed class CraftContentComponent : WindowComponent
{
    private const float PersonWidth = 420, LeastWidth = 900, CardWidth = 240, LeastFigure = 170;

    private readonly HeroViewComponent figure = new() { applyGrayscale = false };
    private readonly TextComponent story = new(), source = new() { role = TextRole.Small };
    private readonly ListComponent talents = new() { template = () => new OwnSkillComponent(isShort: false) };
    private readonly ListComponent cards = new() { template = () => new OwnSkillComponent(isShort: true), layout = new GridLayout(CardWidth, Theme.gap, mostColumns: 2) };
    private readonly Group person = new() { layout = new LineLayout(true, 0) };
    private readonly TrialButtonComponent trial;
    private ProfileHero? hero;

    public CraftContentComponent(Pictures pictures)
    {
        Add(person);
        person.Add(figure.MinHeight(LeastFigure).Grow());
        trial = new(pictures) { kind = ButtonKind.Next };
        AddSheet(person, story, source, trial.Align(Stage.Windows.Align.Center));
        AddSheet(this, Write("Details|Talents"), talents, Write("Details|Cards"), cards).Grow();
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.SkillCardsChanged);
    }

    /// <summary>What the hero can do stands beside them, or below where there is no room.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var isWide = available.x >= LeastWidth;
        layout = new LineLayout(!isWide, Theme.gap);
        person.Width(isWide ? PersonWidth : float.NaN);
        return base.Measure(available);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private void Refresh()
    {
        if (hero?.info is not { } info) return;
        var name = Localization.Get(info.GetTitle());
        figure.SetInfo(info);
        trial.hero = info;
        story.SetText(info.GetDescription());
        source.active = hero.CanPlay() || hero.item.unlockLevel > 0; // else no server has told yet
        source.SetText(hero.CanPlay() ? "Details|Souls" : "MainMenu|JoinsAt", name, hero.item.unlockLevel);
        Show(talents, [.. (info.talentSkills ?? []).Select(talent => new OwnSkill(hero, talent.skill!.skill!, Deck.TalentSlot))]);
        Show(cards, [.. info.startSkills.Select((card, slot) => new OwnSkill(hero, GetSkill(card), slot))]);
    }

    private static void Show(ListComponent list, OwnSkill[] skills) => list.Fill<OwnSkillComponent>(skills.Length, (item, index) => item.SetInfo(skills[index]));

    /// <summary>At the player's level of the card.</summary>
    private static SlotSkillInfo GetSkill(HeroEquipSkillHeader card) => DeckCard.Of(card)!.GetSkill(SocialUtils.player.skills.GetSkillById(card.clientId)?.level ?? 1)!;

    private static PanelComponent AddSheet(WindowObject place, params WindowObject[] parts)
    {
        var sheet = place.Add(new PanelComponent { layout = new LineLayout(true, Theme.smallGap), padding = Theme.gap });
        foreach (var part in parts) sheet.Add(part);
        return sheet;
    }

    private static TextComponent Write(LocalizationKey key)
    {
        var text = new TextComponent { role = TextRole.Heading, maxLines = 1, bestFit = true };
        text.SetText(key);
        return text;
    }
}
