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
    private const float NarrowestColumn = 340, FigureSize = 460, NarrowestCell = 130, WidestWords = 480, HighestBoard = 510;

    /// <summary>Beyond it the merchant would stand far from his goods.</summary>
    private const float WidestPlace = 1400;

    private const int Goods = 3;

    private readonly HeroFigure merchant = new() { picture = "villager/merchant" };
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly Countryside village = new();
    private TextComponent words = null!;
    private ListComponent cart = null!;

    protected override void BuildLayout(Ui ui)
    {
        words = ui.Text(default, TextRole.Strong);
        words.textAlign = TextAlign.Center;
        cart = new() { template = () => new ProductComponent(), layout = new GridLayout(NarrowestCell, Theme.gap, Goods) };
        var speaker = ui.Column(ui.Spacer(), ui.Panel(words).MaxWidth(WidestWords).Align(Align.Center),
            merchant.Size(FigureSize, FigureSize).Align(Align.Center).Margin((0, 0, 0, -Theme.screenMargin)));
        var board = ui.Panel(PanelKind.Wood, cart.Grow(), time).Margin((AwningComponent.Eaves, AwningComponent.Height / 2, AwningComponent.Eaves, 0));
        var stall = ui.Stack(board.Padding((Theme.gap, AwningComponent.Height / 2 + Theme.gap, Theme.gap, Theme.gap)),
            new AwningComponent().Align(Align.Stretch, Align.Start));
        ui.Page("Merchant|Title", ui.Columns(NarrowestColumn, speaker, stall.MaxHeight(HighestBoard)).MaxWidth(WidestPlace).Align(Align.Center))
            .Land(village).Back(new BackButtonComponent()).Corner(new ResourcesPanelModule(ResourceType.Gold, ResourceType.Gems));
    }
}
