using Stage.Windows;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.People;

/// <summary>What somebody's hero wears, beside what a hero of the player wears.</summary>
public sealed class BagsScreen : Container
{
    private const float NarrowestColumn = 540;

    private UserProfile owner = null!;
    private ProfileHero hero = null!;

    /// <param name="hero">At whom the player looks first.</param>
    public static void Open(UserProfile owner, ProfileHero hero)
        => WindowSystem.Show<BagsScreen>(screen => (screen.owner, screen.hero) = (owner, hero));

    protected override void BuildLayout(Ui ui)
    {
        var player = SocialUtils.player;
        var own = player.GetHeroItem(hero.heroId) is { } same && same.CanPlay() ? same : player.GetHeroItem();
        var theirs = new WornBagComponent(owner, hero);
        // Whoever looks at their own compares two of their heroes.
        ui.Page("Profile|Bags", own == null ? theirs : ui.Columns(NarrowestColumn, theirs, new WornBagComponent(player, own)))
            .Back(new BackButtonComponent());
    }
}
