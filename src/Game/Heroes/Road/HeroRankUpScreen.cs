using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>A hero has reached a new rank: what it brings, and the way to their page.</summary>
public sealed partial class HeroRankUpScreen : Container
{
    private Pictures pictures = null!;
    private ProfileHero hero = null!;

    public void OnParametersPass(Pictures pictures, ProfileHero hero) => (this.pictures, this.hero) = (pictures, hero);

    /// <summary>A press may still be meant for the menu, so the window takes a little longer to appear.</summary>
    protected override float showTime => 0.4f;

    public override void OnInit()
    {
        base.OnInit();
        Get<HeroViewComponent>()!.SetInfo(hero.info!);
        Get<RankGainsComponent>()!.SetInfo(hero, hero.rank);
        later.SetCallback(() => Hide());
        look.SetCallback(() =>
        {
            Hide();
            WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, hero.heroId));
        });
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Get<HeroViewComponent>()!.OnUpgrade();
    }
}
