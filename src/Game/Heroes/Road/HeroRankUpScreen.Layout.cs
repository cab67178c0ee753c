using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Heroes;

public sealed partial class HeroRankUpScreen
{
    private const float SheetWidth = 520, HeroHeight = 200;

    private ButtonComponent look = null!, later = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var title = new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
        title.SetText("RankUp|Title", Localization.Get(hero.info!.GetTitle()), hero.rank);
        ui.Root(ui.Column(
            new HeroViewComponent().MinHeight(HeroHeight).Grow(), title,
            ui.Panel(new RankGainsComponent()).Width(SheetWidth).Align(Align.Center),
            ui.Centered(later = ui.Button("Common|Later"), look = ui.NextButton("RankUp|Look")))
            .Margin(Theme.screenMargin));
    }
}
