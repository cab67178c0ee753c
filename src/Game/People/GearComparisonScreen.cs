using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.People;

/// <summary>Shows the gear of a hero beside that of one of the player's own heroes, to compare them.</summary>
public sealed class GearComparisonScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "BagsScreen";

    private const float MinColumnWidth = 540;

    private UserProfile owner = null!;
    private ProfileHero hero = null!;

    /// <param name="hero">The hero to show first.</param>
    public static void Open(UserProfile owner, ProfileHero hero)
        => WindowSystem.Show<GearComparisonScreen>(screen => (screen.owner, screen.hero) = (owner, hero));

    private static LocalProfile player => SocialUtils.player;

    protected override void BuildLayout(UiBuilder ui)
    {
        var shown = new WornBagComponent(owner, hero);
        var other = FindOther() is { } own ? new WornBagComponent(player, own) : null;
        if (owner == player && other != null) (shown.neighbour, other.neighbour) = (other, shown);
        ui.Page("Profile|Bags", other == null ? shown : ui.Columns(MinColumnWidth, shown, other)).Back(new BackButtonComponent());
    }

    /// <summary>Returns one of the player's own heroes to compare with the shown hero; null if there is none.</summary>
    private ProfileHero? FindOther()
    {
        if (owner != player) return player.GetHeroItem(hero.heroId) is { } same && same.CanPlay() ? same : player.GetHeroItem();
        return player.heroes.Where(other => other != hero && other.CanPlay()).MaxBy(other => other.heroInventory.worn.Count());
    }
}

/// <summary>The bag of a hero with its effects, and a control to switch between the owner's heroes.</summary>
internal sealed class WornBagComponent : PanelComponent
{
    private const float PortraitSize = 64, ChoiceWidth = 260;

    private readonly PortraitComponent portrait = new();
    private readonly VariantsComponent choice = new() { repeatAfterBorder = true };
    private readonly BagOverviewComponent bag = new();
    private readonly ProfileHero[] heroes;
    private ProfileHero shown = null!;

    public WornBagComponent(UserProfile owner, ProfileHero first) : base(PanelKind.Wood)
    {
        heroes = [.. owner.heroes.Where(hero => hero.CanPlay() && hero.info != null)];
        (layout, padding) = (LineLayout.Column(Theme.gap), Theme.gap);
        var header = Add(new Group { layout = LineLayout.Row(Theme.gap, Align.Center) });
        header.Add(portrait.Size(PortraitSize, PortraitSize));
        header.Add(new TextComponent { role = TextRole.Heading, maxLines = 1, bestFit = true }.Grow())
            .SetText(() => PremiumUsernameComponent.GetCaption(owner.userName));
        header.Add(choice.Width(ChoiceWidth));
        Add(bag.Grow());
        choice.SetItems(() => [.. heroes.Select(hero => Localization.Get(hero.info!.GetTitle()))]);
        choice.SetCallback(index => Choose(heroes[index]));
        Show(first);
    }

    /// <summary>The other bag, if both belong to the same player; null otherwise. The two bags never show the same hero.</summary>
    public WornBagComponent? neighbour { get; set; }

    private void Choose(ProfileHero hero)
    {
        if (neighbour?.shown == hero) neighbour.Show(shown);
        Show(hero);
    }

    private void Show(ProfileHero hero)
    {
        shown = hero;
        choice.SetWithoutNotify(Array.IndexOf(heroes, hero));
        portrait.SetHero(hero.skin!);
        bag.SetInfo(hero.heroInventory.grid, hero.level);
    }
}
