using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Accounts;
using VL2.Campaign;
using VL2.Menu;
using VL2.News.Scenes;
using VL2.Online;
using VL2.Profiles;
using VL2.Quests.Scenes;
using VL2.Rewards.Scenes;
using VL2.Seasons.Scenes;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using VL2.Tutorials;
using VL2.UI.Popups;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Gallery.Scenes;

/// <summary>The main menu at different stages of the game.</summary>
internal static class MenuScenes
{
    /// <summary>Some heroes have joined, and there are chests to open.</summary>
    [GalleryScene("screens/main")]
    public static Node OpenMain(Pictures pictures) => Open(pictures, exp: 5200, heroes: 6, chests: 3);

    /// <summary>Several heroes can be upgraded, and have places in their leagues.</summary>
    [GalleryScene("screens/main-grown")]
    public static Node OpenGrown(Pictures pictures)
    {
        var player = AdvancedPlayer.SignIn();
        player.features.SetData(1L << (int)FeatureId.HeroLeagues);
        foreach (var hero in player.heroes)
            hero.heroLeague.SetInfo(player,
                new() { leagueId = 2, participants = [new() { userId = player.serverUserId, position = 8 + hero.heroId }] });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        return new SceneBackground();
    }

    /// <summary>Heroes in uncommon and rare skins.</summary>
    [GalleryScene("screens/main-dressed")]
    public static Node OpenDressed(Pictures pictures)
    {
        AdvancedPlayer.SignIn(look: 3);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        return new SceneBackground();
    }

    /// <summary>Rewards to take on several pages.</summary>
    [GalleryScene("screens/main-busy")]
    public static Node OpenBusy(Pictures pictures)
    {
        AdvancedPlayer.SignIn();
        ForgottenRewardsScenes.LeaveChests([11, 12, 12]);
        var player = SocialUtils.player;
        SeasonPageScenes.Describe(player, rating: 412, points: 740, taken: 3);
        player.SetQuests(SampleQuests.Describe(giftsTaken: 0));
        player.SetMetaQuests(SampleQuests.DescribeTasks(quests: 9, matches: 20));
        var background = new SceneBackground();
        background.Add(new SampleNews());
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        return background;
    }

    /// <summary>The main menu after the first battle.</summary>
    [GalleryScene("screens/main-new")]
    public static Node OpenNew(Pictures pictures)
    {
        FirstStartManager.instance.Initialize(null);
        return Open(pictures, exp: 60, heroes: 2, chests: 1);
    }

    /// <summary>The main menu after the last lesson, when the large button starts matches instead of lessons.</summary>
    [GalleryScene("screens/main/learnt")]
    public static Node OpenLearnt(Pictures pictures)
    {
        SocialUtils.player.binDataRaw.Set(MpRatingButtonsComponent.LearningKey, 1);
        return OpenMain(pictures);
    }

    [GalleryScene("screens/main-complete")]
    public static Node OpenComplete(Pictures pictures)
    {
        SocialUtils.player.nextLevel = [GiftKinds.Make(Currency.Gold, 200), GiftKinds.Make(Currency.Gems, 10), GiftKinds.Make(Currency.Runes, 20)];
        return Open(pictures, exp: 40_000, heroes: 8, chests: 0);
    }

    /// <summary>The main menu without a connection to the server.</summary>
    [GalleryScene("screens/main-offline")]
    public static Node OpenWithoutServer(Pictures pictures)
    {
        var land = Open(pictures, exp: 5200, heroes: 6, chests: 3);
        land.Add(new ForcedOfflineMode());
        WindowSystem.Show<NoInternetScreen>(screen => screen.OnParametersPass(locked: false));
        return land;
    }

    /// <summary>Friends play on the server of this machine.</summary>
    [GalleryScene("screens/main-host")]
    public static Node OpenHost(Pictures pictures)
    {
        var land = Open(pictures, exp: 5200, heroes: 6, chests: 3);
        land.Add(new HostedFriends());
        return land;
    }

    /// <summary>The main menu on a friend's server.</summary>
    [GalleryScene("screens/main-guest")]
    public static Node OpenGuest(Pictures pictures)
    {
        ChosenServer.address = new("http://192.168.178.23:4670");
        var land = Open(pictures, exp: 5200, heroes: 6, chests: 3);
        ChosenServer.address = null;
        return land;
    }

    /// <summary>The warning before the player closes the server on which friends play.</summary>
    [GalleryScene("screens/guests")]
    public static Node CloseOnGuests(Pictures _)
    {
        var background = new SceneBackground();
        background.Add(new HostedFriends());
        OwnServerPlayersManager.ConfirmAndRun(() => { });
        return background;
    }

    /// <summary>Signs in a player with the given progress.</summary>
    public static void SignIn(int exp, int heroes, int chests)
    {
        AccountScenes.SignIn();
        var victories = exp / 60;
        int[] levels = [1, 1, 2, 3, 4, 5, 7, 9];
        ServerTables.instance.heroes.data = new()
        {
            heroes = [.. levels.Select((level, index) => new HeroResponseTO.Hero { clientId = index + 1, unlockLevel = level })]
        };
        var player = SocialUtils.player;
        player.SetInfo(new()
        {
            userId = 1,
            updateMask = (long)(ProfileRequestMask.Heroes | ProfileRequestMask.Cargoes | ProfileRequestMask.Regimes | ProfileRequestMask.Statistics),
            stat = AccountScenes.Win(victories),
            name = player.userName,
            exp = exp,
            closedFeatures =
            [
                new() { clientId = (int)FeatureId.Season, matchesLeft = int.Max(0, 5 - 2 * victories) },
                new() { clientId = (int)FeatureId.Shop, matchesLeft = int.Max(0, 8 - 2 * victories) },
            ],
            heroClientId = 1,
            heroes = [.. Enumerable.Range(1, heroes).Select(hero => new HeroClientTO
            {
                clientId = hero,
                level = 1,
                ratingForVictory = 12,
                daily = new() { type = (int)HeroAwardType.Gold, steps = [5, 5, 5] },
            })],
            cargoes = [.. Enumerable.Range(0, chests)
                .Select(_ => new CargoTO { type = (int)GiftType.Chest, chest = new Chest { id = 12, count = 1 } })],
            regimes = new() { group2 = [new() { clientId = 1, isActive = true }, new() { clientId = 2, isActive = true, dailyMode = true }] },
        });
        player.binData.campaign.SetData(new()
        {
            items = [new()
            {
                stars = 1,
                mapIds = [.. CampaignManager.GetCampaignMapInfoGroups().First().maps.Take(victories).Select(map => map.mapInfo!.mapId).Take(4)],
            }],
        });
    }

    private static Node Open(Pictures pictures, int exp, int heroes, int chests)
    {
        SignIn(exp, heroes, chests);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        return new SceneBackground();
    }

    /// <summary>Activates the offline mode while the node exists.</summary>
    internal sealed class ForcedOfflineMode : Node
    {
        public ForcedOfflineMode() => OfflineManager.SetOfflineMode(true);

        protected override void OnDestroyed() => OfflineManager.SetOfflineMode(false);
    }
}
