using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Shop;

/// <summary>The travelling merchant and his goods.</summary>
public sealed class MerchantScreen : Container
{
    private const float FigureSize = 460, MaxTextWidth = 480, HighestBoard = 510, MinSpeakerSize = 200;

    /// <summary>The height of the page's header and the merchant's speech bubble.</summary>
    private const float AroundFigure = 260;

    /// <summary>The minimum width at which all goods are visible.</summary>
    private const float MinStallWidth = 620;

    /// <summary>The maximum total width of the merchant and his stall, so that they stay close together.</summary>
    private const float MaxTotalWidth = 1400;

    private static readonly LocalizationKey[] greetings = ["Merchant|Say1", "Merchant|Say2", "Merchant|Say3", "Merchant|Say4"];
    private static readonly (Color, Color) colorsOfCart = (Color.Parse("#8a5fa8"), Color.Parse("#f4c84a"));

    private readonly HeroFigure merchant = new() { picture = "villager/merchant" };
    private readonly CountdownComponent time = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly PlayerVillage village = new() { clearing = (0.2f, 0.38f) }; // the clearing for the merchant and his speech bubble
    private bool hasSold;
    private TextComponent words = null!;
    private ListComponent cart = null!;

    private static LocalProfile profile => SocialUtils.player;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        this.Follow(Refresh, CallbackEventType.ShopChanged);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        merchant.Greet();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        words = ui.Text(default, TextRole.Strong);
        words.textAlign = TextAlign.Center;
        cart = new()
        {
            template = () => new ProductComponent(isOnCounter: true), layout = LineLayout.Row(Theme.smallGap, Align.Center),
            padding = (0, 0, 0, BoothComponent.BarRoom),
        };
        var side = MathF.Min(FigureSize, WindowSystem.screen.height - AroundFigure);
        var speaker = ui.Column(ui.Spacer(), ui.Panel(words).MaxWidth(MaxTextWidth).Align(Align.Center),
            merchant.Size(side, side).Align(Align.Center).Margin((0, 0, 0, -Theme.screenMargin)));
        var goods = new Group { layout = LineLayout.Column(0) };
        goods.Add(time.Margin(Theme.smallGap));
        goods.Add(new ScrollComponent(cart, horizontal: true, vertical: false).Grow());
        var booth = new BoothComponent(goods) { colors = colorsOfCart, headingWidth = 200 };
        var place = ui.Row(speaker.MinWidth(MinSpeakerSize).Grow(), booth.MinWidth(MinStallWidth).MaxHeight(HighestBoard).Grow());
        ui.Page("Merchant|Title", place.MaxWidth(MaxTotalWidth).Align(Align.Center))
            .Land(village).Back(new BackButtonComponent()).Corner(new ResourcesPanelModule(ResourceType.Gold, ResourceType.Gems));
    }

    private void Refresh()
    {
        Product[] things = [.. from product in profile.shop.GetProducts(MarketSection.Merchant) select Product.Of(product, OnBought)];
        if (things.Length == 0)
        {
            Hide(); // the merchant has left in the meantime
            return;
        }
        time.SetTime(() => profile.shop.GetSeconds(MarketSection.Merchant), "Merchant|Leaves");
        words.SetText(Array.TrueForAll(things, thing => thing.isSold) ? "Merchant|Empty" : hasSold ? "Merchant|Thanks"
            : greetings[profile.activeDays % greetings.Length]);
        cart.Fill<ProductComponent>(things.Length, (cell, index) => cell.SetInfo(things[index]));
    }

    private void OnBought(bool isBought)
    {
        if (IsDestroyed || !isBought) return;
        hasSold = true;
        merchant.Rejoice();
        Refresh();
    }
}
