using Stage.Windows;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.People;

/// <summary>What somebody's hero wears, beside what a hero of the player wears. Whoever looks at their own compares two of their heroes.</summary>
public sealed class BagsScreen : Container
{
    private const float NarrowestColumn = 540;

    private UserProfile owner = null!;
    private ProfileHero hero = null!;

    /// <param name="hero">The hero at whom the player looks first.</param>
    public static void Open(UserProfile owner, ProfileHero hero)
        => WindowSystem.Show<BagsScreen>(screen => (screen.owner, screen.hero) = (owner, hero));

    private static LocalProfile player => SocialUtils.player;

    protected override void BuildLayout(Ui ui)
    {
        var shown = new WornBagComponent(owner, hero);
        var other = FindOther() is { } own ? new WornBagComponent(player, own) : null;
        if (owner == player && other != null) (shown.neighbour, other.neighbour) = (other, shown);
        ui.Page("Profile|Bags", other == null ? shown : ui.Columns(NarrowestColumn, shown, other)).Back(new BackButtonComponent());
    }

    /// <summary>
    /// The hero to compare with: beside somebody else's hero the same one of the player, and beside their own the one who has most to show.
    /// </summary>
    private ProfileHero? FindOther()
    {
        if (owner != player) return player.GetHeroItem(hero.heroId) is { } same && same.CanPlay() ? same : player.GetHeroItem();
        return player.heroes.Where(other => other != hero && other.CanPlay()).MaxBy(other => other.heroInventory.worn.Count());
    }
}
