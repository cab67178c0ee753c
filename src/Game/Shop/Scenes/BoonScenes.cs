using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Boons;
using VL2.UI;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Shop.Scenes;

/// <summary>Premium and the mine in different states.</summary>
internal static class BoonScenes
{
    private const int Days = 7, Day = 24 * 60 * 60;

    private static readonly CargoTO[] brought = [Gold(340), CraftManager.MakeCargo(GiftType.ChallengePoint, ChallengesTO.BattlePass, 60)];

    private static LocalProfile player => SocialUtils.player;

    [GalleryScene("screens/premium/gift")]
    public static Node ShowGift(Pictures pictures) => Show(pictures, new PremiumBoon(), 0, hadPremium: false);

    [GalleryScene("screens/premium")]
    public static Node ShowPremium(Pictures pictures) => Show(pictures, new PremiumBoon(), 3 * Day + 5000);

    [GalleryScene("screens/premium/ended")]
    public static Node ShowEnded(Pictures pictures) => Show(pictures, new PremiumBoon(), 0);

    [GalleryScene("screens/premium/notice")]
    public static Node TellEnd(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        WindowSystem.Show<NotificationScreen>(screen =>
            screen.OnParametersPass(new NotificationPicture(new PremiumBoon().figure, "Premium|Ended"), isInBattle: false));
        return land;
    }

    [GalleryScene("screens/mine")]
    public static Node ShowMine(Pictures pictures) => Show(pictures, new MineBoon(), 0);

    [GalleryScene("screens/mine/ready")]
    public static Node ShowLoad(Pictures pictures) => Show(pictures, new MineBoon(), 0, dug: 4, taken: 2);

    [GalleryScene("screens/mine/digging")]
    public static Node ShowDigging(Pictures pictures) => Show(pictures, new MineBoon(), 0, dug: 4, taken: 4);

    /// <summary>The main menu while both premium and the mine are active.</summary>
    [GalleryScene("screens/main-boons")]
    public static Node ShowHome(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        Describe(secs: 5000, hadPremium: true, dug: 4, taken: 2);
        return land;
    }

    [GalleryScene("screens/shop/helpers")]
    public static Node ShowSection(Pictures pictures)
    {
        var land = ShopScenes.Open(pictures);
        Describe(secs: 5000, hadPremium: true, dug: 4, taken: 4);
        HomeScreen.current!.OpenShop(MarketSection.Premium);
        return land;
    }

    /// <param name="dug">The number of loads that the mine has produced, including the taken ones; negative if the player has no mine.</param>
    public static void Describe(int secs, bool hadPremium, int dug, int taken)
    {
        player.SetInfo(new()
        {
            userId = 1,
            updateMask = (long)ProfileRequestMask.Premium,
            features = 1L << (int)FeatureId.Shop | 1L << (int)FeatureId.Quests | 1L << (int)FeatureId.Season,
            name = player.userName,
            exp = player.experience,
            heroClientId = 1,
            premium = new() { hadPremium = hadPremium, secs = secs, chestsGoldFactor = 1.5f, dailyQuests = 1, brought = hadPremium ? brought : [] },
        });
        var gift = SampleProducts.Make(MarketSection.Premium, default, CraftManager.MakeCargo(GiftType.Premium, 0, 3));
        var mine = SampleProducts.Make(MarketSection.Premium, new(gold: 0, gems: 60));
        gift.isSold = hadPremium;
        mine.id = 602;
        var month = SampleProducts.Make(MarketSection.Premium, new(gold: 0, gems: 140), CraftManager.MakeCargo(GiftType.Premium, 0, 30));
        month.oldPrice = new CostResources(gold: 0, gems: 171).ToCostArray();
        SampleProducts.Put(player,
            SampleProducts.Make(MarketSection.Premium, new(gold: 0, gems: 40), CraftManager.MakeCargo(GiftType.Premium, 0, Days)), gift, mine,
            month, SampleProducts.MakePassWithPremium());
        SeasonPassManager.instance.SetData(new() { steps = [new() { points = 100, cargoPass = CraftManager.MakeCargo(GiftType.SkinHero, 3, 1) }] });
        player.SetMines(new()
        {
            mines = [new()
            {
                id = 1,
                product = 602,
                activated = dug >= 0,
                secondsToNextReward = dug >= 0 ? 31_234 : 0,
                startingRewards = [Gold(200)],
                dailyRewards = [.. Enumerable.Range(0, Days).Select(day => new MineDailyRewardTO
                {
                    status = day < taken ? Status.Collected : day < dug ? Status.ReadyToCollect : Status.NotCollected,
                    rewards = [Gold(250)],
                })],
                brought = dug >= 0 ? [Gold(200 + 250 * taken)] : [],
            }],
        });
    }

    private static Node Show(Pictures pictures, Boon boon, int secs, bool hadPremium = true, int dug = -1, int taken = 0)
    {
        var land = MenuScenes.OpenMain(pictures);
        Describe(secs, hadPremium, dug, taken);
        BoonScreen.Open(boon);
        return land;
    }

    private static CargoTO Gold(int count) => CraftManager.MakeCargo(GiftType.Gold, 0, count);
}
