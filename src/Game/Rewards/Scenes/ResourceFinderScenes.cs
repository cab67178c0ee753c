using Stage.Drawing;
using Stage.Scene;
using VL2.Events.Scenes;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Seasons.Scenes;
using VL2.ServerApi;
using VL2.Shop.Scenes;

namespace VL2.Rewards.Scenes;

/// <summary>The window that shows where to get missing resources.</summary>
internal static class ResourceFinderScenes
{
    private const int Satchel = 12;

    [GalleryScene("screens/missing/gold")]
    public static Node ShowGold(Pictures pictures) => Show(pictures, new(gold: 12_500, gems: 0));

    [GalleryScene("screens/missing/several")]
    public static Node ShowSeveral(Pictures pictures) => Show(pictures, new(gold: 20_000, gems: 700, runes: 40));

    [GalleryScene("screens/missing/levels")]
    public static Node ShowLevels(Pictures pictures) => Show(pictures, new(gold: 0, gems: 700), hasGifts: false);

    [GalleryScene("screens/missing/enough")]
    public static Node ShowEnough(Pictures pictures) => Show(pictures, new(gold: 100, gems: 0));

    /// <summary>Tokens of an event are missing.</summary>
    [GalleryScene("screens/missing/event-tokens")]
    public static Node ShowTokens(Pictures pictures)
    {
        var land = EventScenes.ShowPasses(pictures);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.Events | 1L << (int)FeatureId.Shop);
        PurchasesManager.ShowPopup([new() { eventTokens = new() { challengeId = EventScenes.Number, count = 20 } }], _ => { });
        return land;
    }

    /// <summary>Souls of a hero are missing.</summary>
    [GalleryScene("screens/missing/souls")]
    public static Node ShowSouls(Pictures pictures)
    {
        CostTO[] price = [new() { souls = new() { heroId = 1, count = 900 } }];
        return Ask(pictures, price, hasGifts: true);
    }

    /// <summary>Sources of the missing resources include a pass and card upgrades.</summary>
    [GalleryScene("screens/missing/offers")]
    public static Node ShowOffers(Pictures pictures)
    {
        var land = OfferScenes.OpenHome(pictures);
        DescribeChests();
        SeasonPageScenes.Describe(SocialUtils.player, rating: 412, points: 740, taken: 5);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.Season | 1L << (int)FeatureId.HeroLeagues | 1L << (int)FeatureId.Shop);
        PurchasesManager.ShowPopup(new CostResources(gold: 30_000, gems: 0, runes: 400).ToCostArray(), _ => { });
        return land;
    }

    private static Node Show(Pictures pictures, CostResources price, bool hasGifts = true) => Ask(pictures, price.ToCostArray(), hasGifts);

    private static Node Ask(Pictures pictures, CostTO[] price, bool hasGifts)
    {
        var menu = MenuScenes.OpenMain(pictures);
        var profile = SocialUtils.player;
        if (hasGifts)
            profile.SetInfo(new()
            {
                updateMask = (long)(ProfileRequestMask.Ads | ProfileRequestMask.Cargoes),
                userId = 1,
                name = profile.userName,
                exp = profile.experience,
                availablePlacement = [new()
                {
                    name = $"{(int)FreeUse.Gold}", countRemaining = 1, cargoes = [CraftManager.MakeCargo(GiftType.Gold, 0, 25)],
                }],
                cargoes = [CraftManager.MakeCargo(GiftType.Chest, Satchel, 1)],
            });
        ShopScenes.Fill(SocialUtils.player);
        DescribeChests();
        PurchasesManager.ShowPopup(price, _ => { });
        return menu;
    }

    /// <summary>Defines the possible contents of the chests.</summary>
    public static void DescribeChests() => ServerTables.instance.chests.data = new()
    {
        chestConfigs = [.. Enumerable.Range(Satchel, 3).Select(chest => new ChestsConfigTO.ChestConfigTO
        {
            clientId = chest,
            gold = new() { min = 20 * (chest - Satchel + 1), max = 50 * (chest - Satchel + 1), chance = 100 },
            gems = new() { min = 1, max = 3, chance = 20 },
            shards = [new() { min = 0, max = 1, chance = 50 }, new() { min = 1, max = 1, chance = 100 }],
        })],
    };
}
