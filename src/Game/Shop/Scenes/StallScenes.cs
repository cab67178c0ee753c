using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Accounts.Scenes;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Shop.Scenes;

/// <summary>The stall on a usual day.</summary>
internal static class StallScenes
{
    private const int Noon = 16 * 3600;

    [GalleryScene("screens/shop")]
    public static Node Open(Pictures pictures) => Open(pictures, ShopPlace.Today);

    [GalleryScene("screens/shop/cards")]
    public static Node OpenCards(Pictures pictures) => Open(pictures, ShopPlace.Cards);

    [GalleryScene("screens/shop/gems")]
    public static Node OpenGems(Pictures pictures) => Open(pictures, ShopPlace.Gems);

    /// <summary>The player has taken all of the day.</summary>
    [GalleryScene("screens/shop/sold")]
    public static Node OpenSold(Pictures pictures) => Open(pictures, ShopPlace.Today, isSold: true);

    private static Node Open(Pictures pictures, ShopPlace place, bool isSold = false)
    {
        Fill(GrownPlayer.SignIn(), isSold);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        HomeScreen.current!.OpenShop(place);
        return new Land();
    }

    public static void Fill(LocalProfile player, bool isSold = false)
    {
        player.features.SetData(1L << (int)FeatureId.Shop | 1L << (int)FeatureId.Quests | 1L << (int)FeatureId.Season);
        player.SetShop(new()
        {
            validSec = Noon,
            rollPrice = 5,
            cardStepGold = 25,
            soulStepGold = 40,
            gemsPerGold = 0.05f,
            cards = [.. new[] { 1, 6, 8, 13 }.Select((card, index) => new FairDataTO.CardTO { id = 1000 + card, skillId = card, step = index / 3 })],
            souls = [.. new[] { 1, 3 }.Select(hero => new FairDataTO.SoulTO { id = 2000 + hero, heroId = hero })],
            items =
            [
                MakeGold(100, 10, 250), MakeGold(101, 30, 800), MakeGold(102, 100, 2800),
                MakeChest(212, 12, 10), MakeChest(213, 13, 25), MakeChest(214, 14, 60),
            ],
            daily = new()
            {
                endSeconds = Noon,
                items =
                [
                    MakeSlot(300, isSold, default, CraftManager.MakeCargo(Type.Gold, 0, 30)),
                    MakeSlot(301, isSold, new(gold: 250, gems: 0), CraftManager.MakeCargo(Type.Chest, 12, 1)),
                    MakeSlot(302, isSold, new(gold: 200, gems: 0), CraftManager.MakeCargo(Type.Soul, 2, 5)),
                ],
            },
        });
        player.availablePlacement = [new() { name = $"{(int)FreeUse.Cards}", countRemaining = isSold ? 0 : 1, cargoes = [CraftManager.MakeCargo(Type.Card, 0, 1)] }];
        BorderScenes.FillShop();
        player.SetMerchants(MerchantScenes.Load(count: 1));
        player.SetUserShop(new() { offers = [MakeGems(103, 4000, 50), MakeGems(104, 15000, 200)] });
    }

    private static FairDataTO.ItemTO MakeGold(int id, int gems, int gold)
        => new() { id = id, price = gems, gold = gold, data = [CraftManager.MakeCargo(Type.Gold, 0, gold)] };

    private static FairDataTO.ItemTO MakeChest(int id, int chest, int gems)
        => new() { id = id, price = gems, chestId = chest, data = [CraftManager.MakeCargo(Type.Chest, chest, 1)] };

    private static ShopOfferTO MakeGems(int id, int gold, int gems)
        => new() { id = id, items = [new() { fairId = id, priceGold = gold, cargoes = [CraftManager.MakeCargo(Type.Gems, 0, gems)] }] };

    private static FairDataTO.DailySaleTO.DailySaleItemTO MakeSlot(int id, bool isSold, CostResources price, CargoTO content)
        => new() { slotId = id, isPurchased = isSold, cost = new() { currency = price.ToFirstCurrency() }, data = [content] };
}
