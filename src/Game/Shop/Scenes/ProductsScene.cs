using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Scenes;

/// <summary>Products with different contents and prices, including free ones and ones that the player has already bought.</summary>
internal sealed class ProductsScene : LayoutWindow
{
    private const float LeastWidth = 260;

    private static readonly CargoTO gold = CraftManager.MakeCargo(GiftType.Gold, 0, 250), chest = CraftManager.MakeCargo(GiftType.Chest, 13, 1),
        souls = CraftManager.MakeCargo(GiftType.Soul, 2, 5);

    private static readonly Product[] all =
    [
        Make([gold], gems: 10),
        Make([souls], gold: 200),
        Make([chest], gems: 40) with { oldPrice = new CostResources(gold: 0, gems: 50).ToCostArray() },
        Make([gold, chest, souls], gems: 99_000),
        Make([gold]),
        Make([gold]) with { isSold = true },
        Make([gold, chest, souls], gems: 100) with { isSold = true },
    ];

    [GalleryScene("components/products")]
    public static void Open()
    {
        AccountScenes.SignIn();
        Onboarding.isWanted = false; // new players see no discounts
        WindowSystem.Show<ProductsScene>();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var products = new ListComponent { template = () => new ProductComponent(), layout = new GridLayout(LeastWidth, Theme.panelPadding) };
        products.Fill<ProductComponent>(all.Length, (part, index) => part.SetInfo(all[index]));
        ui.Page("Gallery|Products", ui.Panel(PanelKind.Wood, products));
    }

    private static Product Make(CargoTO[] content, int gold = 0, int gems = 0) => new(content, new CostResources(gold, gems).ToCostArray(), _ => { });
}
