using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Boons;
using VL2.Shop.Scenes;
using VL2.UI;

namespace VL2.Seasons.Scenes;

/// <summary>The page of the season, with different progress on its roads.</summary>
internal static class SeasonPageScenes
{
    /// <summary>The value of <c>taken</c> for a player who has taken everything, including the free daily points.</summary>
    private const int All = 100;

    private static readonly (GiftType type, int id, int value)[] rewards =
        [(GiftType.Gold, 0, 40), (GiftType.Gems, 0, 5), (GiftType.Gold, 0, 60), (GiftType.Card, 0, 5), (GiftType.Chest, 12, 1)];

    private static readonly (GiftType type, int id, int value)[] passRewards =
        [(GiftType.Gold, 0, 80), (GiftType.Soul, 0, 5), (GiftType.Gold, 0, 100), (GiftType.Gems, 0, 5), (GiftType.Chest, 13, 1)];

    [GalleryScene("screens/season")]
    public static Node ShowNext(Pictures pictures) => Show(pictures, rating: 412, points: 740, taken: All);

    [GalleryScene("screens/season/rewards")]
    public static Node ShowRewards(Pictures pictures) => Show(pictures, rating: 412, points: 740, taken: 5, hasPass: true);

    /// <summary>The first visit to the page, before any rated match.</summary>
    [GalleryScene("screens/season/new")]
    public static Node ShowNew(Pictures pictures) => Show(pictures, rating: 0, points: 60, taken: 0);

    [GalleryScene("screens/season/first")]
    public static Node ShowFirst(Pictures pictures) => Show(pictures, rating: 36, points: 60, taken: 0);

    [GalleryScene("screens/season/end")]
    public static Node ShowEnd(Pictures pictures) => Show(pictures, rating: 2000, points: 3100, taken: All, hasPass: true);

    /// <summary>The tooltip with the advantages of the second league.</summary>
    [GalleryScene("screens/season/league")]
    public static Node ShowLeague(Pictures pictures)
    {
        var land = ShowFirst(pictures);
        SeasonAnnouncementScenes.DescribeCards();
        var league = LeagueInfo.Get(1)!.iconResource;
        Coroutines.RunWaitSeconds(() => WindowSystem.Find<MainScreen>()!.FindInChildren<RatingRoadComponent>()!
            .FindInChildren<ButtonComponent>(button => button.icon.picture == league)?.OnClick(), 0.2f); // after the road has been arranged
        return land;
    }

    [GalleryScene("screens/season/pass")]
    public static Node ShowPass(Pictures pictures)
    {
        var land = ShowNext(pictures);
        WindowSystem.Show<SeasonPassScreen>();
        return land;
    }

    [GalleryScene("screens/season/pass-first")]
    public static Node ShowPassFirst(Pictures pictures)
    {
        var land = ShowFirst(pictures);
        WindowSystem.Show<SeasonPassScreen>();
        return land;
    }

    /// <summary>The window with the rewards that the pass has granted.</summary>
    [GalleryScene("screens/season/pass-running")]
    public static Node ShowRunningPass(Pictures pictures)
    {
        var land = ShowRewards(pictures);
        BoonScreen.Open(new PassBoon());
        return land;
    }

    /// <summary>The window of the pass in the last week, when the next season's pass is on sale.</summary>
    [GalleryScene("screens/season/next-pass")]
    public static Node ShowNextPass(Pictures pictures)
    {
        var land = ShowPass(pictures);
        SellNext(gems: 120, usual: 0);
        return land;
    }

    /// <summary>The next pass at a reduced price, for a player who has reached the last step.</summary>
    [GalleryScene("screens/season/next-pass-at-end")]
    public static Node ShowNextPassAtEnd(Pictures pictures)
    {
        var land = ShowEnd(pictures);
        SellNext(gems: 90, usual: 120);
        BoonScreen.Open(new PassBoon());
        return land;
    }

    /// <param name="taken">The number of steps on each road whose rewards the player has taken.</param>
    public static void Describe(LocalProfile player, int rating, int points, int taken, bool hasPass = false)
    {
        (player.eloRating, player.leagueIndex, player.leaguePlace) = (rating, SeasonRankingsScene.FindLeague(rating), 27);
        player.challenges.SetInfo(new()
        {
            items = [new()
            {
                id = ChallengesTO.BattlePass, phase = (int)ChallengePhase.Active, seasonId = 3, sec = 17 * 86400 + 30000, points = points,
            }],
            strike = new()
            {
                rewards = [.. new[] { (GiftType.Card, 5), (GiftType.Gold, 60), (GiftType.Soul, 5), (GiftType.Gems, 3), (GiftType.Gold, 80) }
                    .Select((gift, index) => new ChallengesTO.ChallengeStrikeTO.StrikeRewardTO
                    {
                        cargoes = [CraftManager.MakeCargo(gift.Item1, 0, gift.Item2)], isCollected = index == 0,
                    })],
            },
        });
        int[] levels = [.. Enumerable.Range(0, int.Min(taken, int.Min(30, points / 100)))];
        var best = rating == 0 ? 0 : rating + 20;
        player.season = new()
        {
            bestRating = best, roadTaken = [.. Enumerable.Range(0, int.Min(taken, best / 50))],
            hasPass = hasPass, freeTaken = levels, passTaken = hasPass ? levels : [],
        };
        var pass = Sell(GiftType.EventPass, levels: 0, gems: 120);
        var passWithLevels = Sell(GiftType.EventPass, levels: 10, gems: 240);
        SampleProducts.Put(player, pass, passWithLevels, SampleProducts.MakePassWithPremium(), Sell(GiftType.ChallengePoint, levels: 1, gems: 15));
        player.features.SetData(1L << (int)FeatureId.HeroLeagues | 1L << (int)FeatureId.Season);
        player.availablePlacement =
        [
            new()
            {
                name = $"{(int)FreeUse.PassPoints}", countRemaining = taken == All ? 0 : 1,
                cargoes = [CraftManager.MakeCargo(GiftType.ChallengePoint, ChallengesTO.BattlePass, 10)],
            },
        ];
        TrophyRoadManager.instance.SetData(new() { pointsForVictory = 12, seasonRewards = [.. Enumerable.Range(1, 38).Select(DescribeStep)] });
        SeasonPassManager.instance.SetData(new()
        {
            pointsForVictory = 15,
            steps = [.. Enumerable.Range(0, 30).Select(i => new ChallengesResponseTO.ChallengeItemTO.StepTO
            {
                points = (i + 1) * 100, cargoFree = Make(rewards, i), cargoPass = Make(passRewards, i),
            })],
            postStepReward = new()
            {
                points = 300, cargoFree = CraftManager.MakeCargo(GiftType.Gold, 0, 100), cargoPass = CraftManager.MakeCargo(GiftType.Gems, 0, 3),
            },
        });
    }

    /// <summary>Offers the next season's pass for sale, as in the last week of a season.</summary>
    private static void SellNext(int gems, int usual)
    {
        var season = SocialUtils.player.season;
        (season.nextPass, season.nextPassWithLevels) = (Sell(GiftType.EventPass, levels: 0, gems), Sell(GiftType.EventPass, levels: 10, 2 * gems));
        (season.nextPass.oldPrice, season.nextPassWithLevels.oldPrice) = (Price(usual), Price(2 * usual));
        season.nextLook = CraftManager.MakeCargo(GiftType.SkinHero, 3, 1);
        SocialUtils.player.RaiseCallback(CallbackEventType.ChallengesChanged);
    }

    private static CostTO[] Price(int gems) => new CostResources(gold: 0, gems).ToCostArray();

    private static ProductTO Sell(GiftType type, int levels, int gems)
    {
        var product = SampleProducts.Make(MarketSection.Passes, new(gold: 0, gems), CraftManager.MakeCargo(type, ChallengesTO.BattlePass, levels));
        product.levels = levels;
        return product;
    }

    private static Node Show(Pictures pictures, int rating, int points, int taken, bool hasPass = false)
    {
        AccountScenes.SignIn();
        Describe(SocialUtils.player, rating, points, taken, hasPass);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.menu.Select(HomeScreen.Season);
        return new SceneBackground();
    }

    private static TrophyRoadSeasonRewardTO DescribeStep(int number) => new()
    {
        rating = number * 50,
        leagueIndex = int.Max(0, Array.IndexOf(SeasonRankingsScene.leagues, number * 50)),
        reward = new() { rewardId = number, items = [Make(rewards, number)] },
    };

    private static CargoTO Make((GiftType type, int id, int value)[] from, int index)
    {
        var (type, id, value) = from[index % from.Length];
        return CraftManager.MakeCargo(type, id, value);
    }
}
