using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class WaitingScreen
{
    private const float TipWidth = 640, SidesHeight = 430, BarHeight = 44;

    /// <summary>All there is to see.</summary>
    private WindowComponent view = null!;

    /// <summary>On a low screen it makes room for those whom the player meets.</summary>
    private PanelComponent tip = null!;

    private ProgressComponent bar = null!;

    protected override void BuildLayout(Ui ui) => ui.Root(view = ui.Stack(
        new BackgroundComponent(pictures),
        ui.Column(
            ui.Row(new BackButtonComponent { skipsNavigation = true }, new GameInfoComponent().Grow().Align(Align.Center)),
            ui.Stack(new PlayersListComponent().MaxHeight(SidesHeight)).Grow(),
            ui.Column(tip = ui.Panel(new CompanyComponent().Align(Align.Center), new TipsComponent()), bar = ui.Progress().MinHeight(BarHeight))
                .MaxWidth(TipWidth).Align(Align.Center))
        .Margin(Theme.screenMargin)));
}
