using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Shop;

public sealed partial class MerchantScreen
{
    private const float NarrowestColumn = 340, FigureSize = 380, NarrowestCell = 130, HighestBoard = 470;

    private readonly HeroFigure merchant = new() { picture = "villager/merchant" };
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly Countryside village = new();
    private TextComponent words = null!;
    private ListComponent cart = null!;

    protected override void BuildLayout(Ui ui)
    {
        words = ui.Text(default, TextRole.Strong);
        words.textAlign = TextAlign.Center;
        cart = ui.Tiles(NarrowestCell, () => new ProductComponent());
        var speaker = ui.Column(ui.Spacer(), ui.Panel(words), merchant.Size(FigureSize, FigureSize).Align(Align.Center).Margin((0, 0, 0, -Theme.screenMargin)));
        var board = ui.Panel(PanelKind.Wood, cart.Grow(), time).Margin((AwningComponent.Eaves, AwningComponent.Height / 2, AwningComponent.Eaves, 0));
        ui.Page("Merchant|Title", ui.Columns(NarrowestColumn, speaker, ui.Stack(board.Padding((Theme.gap, AwningComponent.Height / 2 + Theme.gap, Theme.gap, Theme.gap)),
                new AwningComponent().Align(Align.Stretch, Align.Start)).MaxHeight(HighestBoard)))
            .Land(village).Back(new BackButtonComponent()).Corner(new ResourcesPanelModule(ResourceType.Gold, ResourceType.Gems));
    }
}
