using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Modules;
using VL2.Films;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.OffersTO;

namespace VL2.Shop.Scenes;

/// <summary>All offers, with contents like those of a real server.</summary>
internal static class OfferScenes
{
    private static readonly CargoTO gold = CraftManager.MakeCargo(GiftType.Gold, 0, 300), satchel = CraftManager.MakeCargo(GiftType.Chest, 12, 1),
        trunk = CraftManager.MakeCargo(GiftType.Chest, 13, 1), coffer = CraftManager.MakeCargo(GiftType.Chest, 14, 1),
        coat = CraftManager.MakeCargo(GiftType.SkinHero, 4, 3), uniform = CraftManager.MakeCargo(GiftType.SkinHeroUnit, 4, 1),
        apron = CraftManager.MakeCargo(GiftType.SkinHero, 4, 4);

    private const int Welcome = 1, NewLand = 5, Feast = 101;

    /// <summary>The ids of offers with scenes of their own. The ids 10 and 11 belong to later steps of the weekend offer.</summary>
    private const int NewCoat = 12, SeasonMissed = 13, BetterGear = 14, FeastEnd = 15, Baking = 16;

    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from offer in new[] { "welcome", "return", "new-hero", "hero-level", "new-land", "season-end", "weekend", "weekly", "daily" }.Index()
           select ($"screens/offer/{offer.Item}", (Func<Pictures, Node>)(pictures => Open(pictures, number: offer.Index + 1)));

    /// <summary>The offer of a new look for a hero.</summary>
    [GalleryScene("screens/offer/new-coat")]
    public static Node OpenNewCoat(Pictures pictures) => Open(pictures, NewCoat);

    /// <summary>The offer in the first week of a new season.</summary>
    [GalleryScene("screens/offer/season-missed")]
    public static Node OpenSeasonMissed(Pictures pictures) => Open(pictures, SeasonMissed);

    /// <summary>The question after a press outside the window of an offer that comes only once.</summary>
    [GalleryScene("screens/offer/welcome/left")]
    public static Node Leave(Pictures pictures)
    {
        var land = Open(pictures, Welcome);
        WindowSystem.Find<OffersListScreen>()!.GetModule<BackgroundCloseable>()!.ask!();
        return land;
    }

    [GalleryScene("screens/offer/better-gear")]
    public static Node OpenBetterGear(Pictures pictures) => Open(pictures, BetterGear);

    [GalleryScene("screens/offer/feast-end")]
    public static Node OpenFeastEnd(Pictures pictures) => Open(pictures, FeastEnd, DescribeFeast);

    [GalleryScene("screens/offer/baking")]
    public static Node OpenBaking(Pictures pictures) => Open(pictures, Baking);

    /// <summary>The main menu while there are offers.</summary>
    [GalleryScene("screens/main-offers")]
    public static Node OpenHome(Pictures pictures)
    {
        var land = MenuScenes.OpenGrown(pictures);
        Make();
        return land;
    }

    /// <summary>The offers section of the market.</summary>
    [GalleryScene("screens/shop-offers")]
    public static Node OpenStall(Pictures pictures)
    {
        var land = OpenHome(pictures);
        HomeScreen.current!.OpenShop(MarketSection.Offers);
        return land;
    }

    /// <summary>Gives the player all offers at once.</summary>
    public static void Make()
    {
        ProductTO[][] steps =
        [
            [Sell(0, 0, satchel)], [Sell(0, 0, trunk)], [Sell(190, 320, Souls(8)), Sell(190, 300, Copies(12)), Sell(190, 250, satchel)],
            [Sell(250, 400, Souls(10))],
            [SellForGems(20, 25, trunk), SellForGems(20, 10, gold), SellForGems(20, 0, Copies(15))],
            [SellForGems(40, 60, coffer)], [Sell(0, 0, gold)],
            [SellForGems(20, 25, trunk), SellForGems(20, 0, Souls(15)), SellForGems(20, 21, gold)],
            [Sell(100, 250, Copies(10))], [Sell(190, 250, satchel)], [SellForGems(20, 34, trunk, gold)],
            [SellForGems(64, 0, coat), SellForGems(64, 0, uniform), SellForGems(110, 0, coat, uniform)], [SellForGems(64, 0, apron)],
            [Sell(400, 600, CraftManager.MakeCargo(GiftType.Chest, 15, 1), CraftManager.MakeCargo(GiftType.ArtifactShard, 2, 2))],
            [SellForGems(40, 0, CraftManager.MakeCargo(GiftType.ChallengePoint, Feast, 90))],
            [SellForGems(8, 12, CraftManager.MakeCargo(GiftType.Booster, 0, 4))],
        ];
        foreach (var choice in steps[7]) choice.bonus = CraftManager.MakeCargo(GiftType.ChallengePoint, 114, 4);
        var player = SocialUtils.player;
        ShopScenes.Fill(player);
        foreach (var (index, choices) in steps.Index())
            foreach (var (choice, product) in choices.Index()) (product.id, product.offer) = (10 * index + choice, index + 1);
        SampleProducts.Put(player, [.. steps.SelectMany(choices => choices)]);
        player.SetInfo(new()
        {
            userId = 1,
            name = player.userName,
            exp = 5200,
            features = 1L << (int)FeatureId.Shop | 1L << (int)FeatureId.Quests | 1L << (int)FeatureId.Season | 1L << (int)FeatureId.Events,
            updateMask = (long)ProfileRequestMask.Offers,
            offers = new() { items = [.. steps.Index().Select(step => Describe(step.Index + 1, step.Item))] },
        });
    }

    private static Node Open(Pictures pictures, int number, Action? prepare = null)
    {
        var land = MenuScenes.OpenGrown(pictures);
        Make();
        prepare?.Invoke();
        var offer = Array.Find(OffersManager.all, offer => offer.data.id == number)!;
        if (OfferInfo.Find(offer)!.movieOnStart is { } movie) SeenFilms.Add(movie);
        OffersManager.Show(offer, "home");
        return land;
    }

    /// <summary>Adds the event whose points the <see cref="FeastEnd"/> offer sells.</summary>
    private static void DescribeFeast()
    {
        Array.Find(OffersManager.all, offer => offer.data.id == FeastEnd)!.next!.product.levels = 3;
        var player = SocialUtils.player;
        player.challenges.SetInfo(new() { items = [new() { id = Feast, phase = (int)ChallengePhase.Finished, seasonId = 15, points = 30 }] });
        player.SetEvents([new()
        {
            id = Feast, name = "Harvest", picture = "event/harvest", color = "#a8642a", seasonId = 15,
            steps = [.. new[] { gold, satchel, gold, trunk, coat }.Select((reward, step) => new ChallengesResponseTO.ChallengeItemTO.StepTO
            {
                points = 15 * (step + 1), cargoFree = reward,
            })],
        }]);
    }

    private static OfferTO Describe(int id, ProductTO[] items) => new()
    {
        id = id,
        clientId = id switch { 10 or 11 => 7, NewCoat => 10, SeasonMissed => 11, BetterGear => 12, FeastEnd => 13, Baking => 14, _ => id },
        heroId = id is 3 or 4 or NewCoat ? 4 : 0,
        sec = id == Welcome ? -1 : 40 * 3600 + 1234,
        activated = true,
        weight = -id,
        isFree = items[0].price!.Length == 0,
        purchasable = id is not (10 or 11),
        groupId = id is 7 or 10 or 11 ? 7 : 0,
        sequenceIndex = id is 10 or 11 ? id - 9 : 0,
        maxIndexesBuyCount = items.Length == 1 ? 0 : id == NewLand ? 2 : 1,
    };

    private static CargoTO Souls(int count) => CraftManager.MakeCargo(GiftType.Soul, 4, count);

    private static CargoTO Copies(int count) => new() { type = (int)GiftType.Card, card = new() { count = count } };

    private static ProductTO Sell(int price, int usual, params CargoTO[] content)
        => Offer(new(gold: price, gems: 0), new(gold: usual, gems: 0), content);

    private static ProductTO SellForGems(int price, int usual, params CargoTO[] content)
        => Offer(new(gold: 0, gems: price), new(gold: 0, gems: usual), content);

    private static ProductTO Offer(CostResources price, CostResources usual, CargoTO[] content)
    {
        var product = SampleProducts.Make(MarketSection.Offers, price, content);
        product.oldPrice = usual.ToCostArray();
        return product;
    }
}
