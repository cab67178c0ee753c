using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Heroes;

/// <summary>Announces that a hero has reached a new rank, lists its advantages, and links to the hero's page.</summary>
public sealed class HeroRankUpScreen : Container
{
    private const float SheetWidth = 520, HeroHeight = 200;

    private Pictures pictures = null!;
    private ProfileHero hero = null!;
    private ButtonComponent look = null!, later = null!;

    public void OnParametersPass(Pictures pictures, ProfileHero hero) => (this.pictures, this.hero) = (pictures, hero);

    public override void OnInit()
    {
        base.OnInit();
        Get<HeroViewComponent>()!.SetInfo(hero.info!);
        Get<RankBenefitsComponent>()!.SetInfo(hero, hero.rank);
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

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightRaysComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var title = new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
        title.SetText("RankUp|Title", hero.info!.GetTitle(), hero.rank);
        ui.Root(ui.Column(
            new HeroViewComponent().MinHeight(HeroHeight).Grow(), title,
            ui.Panel(new RankBenefitsComponent()).Width(SheetWidth).Align(Align.Center),
            ui.Centered(later = ui.Button("Common|Later"), look = ui.NextButton("RankUp|Look")))
            .Margin(Theme.screenMargin));
    }
}
