using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Heroes.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;
using SeasonTO = VL2.ServerApi.ProfileResponseTO.StatisticTO.SeasonTO;

namespace VL2.People.Scenes;

/// <summary>The profiles of several players.</summary>
internal static class ProfileScenes
{
    [GalleryScene("screens/profile")]
    public static Node OpenOther(Pictures pictures) => Open(pictures, new()
    {
        userId = 123_456_789,
        name = Localization.language == "ru" ? "Сонная Белка" : "Sleepy Otter",
        exp = 9400,
        avatarIndex = 2,
        avatarBorderIndex = 3,
        sharedData = """{"c":2,"a":true}""",
        premiumFlag = true,
        leagueRating = 1240,
        leagueIndex = 5,
        heroClientId = 3,
        heroes = [.. Enumerable.Range(1, 7).Select(hero => new HeroClientTO
        {
            clientId = hero, level = 16 - 2 * hero, rank = hero < 4 ? 2 : 1, eloRating = hero * 90 % 320, stat = Count(hero * 11),
            inventory = new() { items = [new(10011, 0, 0), new(10033, 0, 3), new(10021, 1, 0), new(10042, 2, 4), new(510, 3, 3)] },
            heroLeague = new() { leagueId = (hero + 1) % 5, participants = [new() { userId = 123_456_789, position = hero }] },
        })],
        stat = Count(212, [.. Enumerable.Range(0, 60).Select(day => 640 + 10 * day + (int)(60 * MathF.Sin(day / 4f)))]),
        things = new()
        {
            things = [new() { id = 1 }, new() { id = 4 }],
            slots = [new() { slotId = 0, objId = 1 }, new() { slotId = 1, objId = 4 }, new() { slotId = 2 }],
        },
        passiveSkills = AdvancedSkillTrees.LearnOwn(14),
        passiveTier = 2,
        passiveTierProgress = 0.4f,
    });

    /// <summary>The gear of another player's hero beside the gear of the player's own hero.</summary>
    [GalleryScene("screens/profile/bags")]
    public static Node OpenBags(Pictures pictures)
    {
        BagScenes.Fill();
        var land = OpenOther(pictures);
        Coroutines.RunWaitSeconds(() => WindowSystem.Find<ProfilePopupScreen>()!.FindAllInChildren<ButtonComponent>()
            .First(button => button.icon.picture == "icon/backpack").OnClick(), 0.5f);
        return land;
    }

    /// <summary>The gear of two of the player's heroes.</summary>
    [GalleryScene("screens/profile/own/bags")]
    public static void OpenOwnBags()
    {
        var player = BagScenes.Fill();
        GearComparisonScreen.Open(player, player.GetHeroItem(1)!);
    }

    /// <summary>A player who has started today.</summary>
    [GalleryScene("screens/profile/new")]
    public static Node OpenNewcomer(Pictures pictures) => Open(pictures, new()
    {
        userId = 123_456_789, heroClientId = 1, heroes = [new() { clientId = 1, level = 1, rank = 1 }], stat = new(),
    });

    /// <summary>A neighbour: one of the computer players in everybody's friends list.</summary>
    [GalleryScene("screens/profile/neighbour")]
    public static Node OpenNeighbour(Pictures pictures) => Visit(pictures, neighbour: -647);

    /// <summary>The tooltip of a neighbour's card, which also leads to the page about the card.</summary>
    [GalleryScene("screens/profile/neighbour/card")]
    public static Node ExplainCard(Pictures pictures)
    {
        var land = OpenNeighbour(pictures);
        Coroutines.RunWaitSeconds(() => WindowSystem.Find<BotFriendScreen>()?.FindAllInChildren<CardItemComponent>().First().OnClick(), 0.5f);
        return land;
    }

    /// <summary>The scarecrow, a neighbour who is always at home.</summary>
    [GalleryScene("screens/profile/neighbour/always")]
    public static Node OpenScarecrow(Pictures pictures) => Visit(pictures, neighbour: -649);

    /// <summary>The marshal, a neighbour with an additional rule for players in a high league.</summary>
    [GalleryScene("screens/profile/neighbour/league")]
    public static Node OpenMarshal(Pictures pictures)
    {
        var land = MenuScenes.OpenGrown(pictures);
        SocialUtils.player.leagueIndex = 5;
        ProfilePopupScreen.Open(-641);
        return land;
    }

    /// <summary>A deleted profile.</summary>
    [GalleryScene("screens/profile/gone")]
    public static Node OpenNobody(Pictures pictures)
    {
        var land = Open(pictures, new());
        WindowSystem.Find<ProfilePopupScreen>()!.ShowNobody();
        return land;
    }

    [GalleryScene("screens/profile/own")]
    public static Node OpenOwn(Pictures pictures)
    {
        var land = MenuScenes.OpenGrown(pictures);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.HeroLeagues | 1L << (int)FeatureId.Season);
        ProfilePopupScreen.Open(LocalPlayerIds.UserId);
        return land;
    }

    /// <summary>The player's own profile after the first battle.</summary>
    [GalleryScene("screens/profile/own/new")]
    public static Node OpenOwnEarly(Pictures pictures)
    {
        var land = MenuScenes.OpenNew(pictures);
        ProfilePopupScreen.Open(LocalPlayerIds.UserId);
        return land;
    }

    private static Node Visit(Pictures pictures, long neighbour)
    {
        var land = MenuScenes.OpenGrown(pictures);
        ProfilePopupScreen.Open(neighbour);
        return land;
    }

    private static Node Open(Pictures pictures, UserProfileResponseTO response)
    {
        var land = MenuScenes.OpenGrown(pictures);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.HeroLeagues);
        var profile = new UserProfile();
        profile.SetInfo(response);
        WindowSystem.Show<ProfilePopupScreen>(screen => screen.OnParametersPass(profile));
        return land;
    }

    private static StatisticTO Count(int games, int[]? days = null) => new()
    {
        total = Count(0, games),
        seasons = [Count(11, games / 4), Count(12, games / 2)],
        ratingDays = days,
        ratingDayTs = WallClock.UtcNow.AddDays(-days?.Length ?? 0).ToUnixTimeMilliseconds(),
    };

    private static SeasonTO Count(int season, int games) => new()
    {
        id = season,
        rating = 5 * games,
        leagueIndex = int.Min(5, games / 20),
        total = new() { gameCount = games, victoryCount = games * 3 / 5, victorySeries = 9, hoursInBattle = games / 15 },
        ratingFFAx2 = new() { gameCount = games / 2, victoryCount = games / 3, victorySeries = 6, hoursInBattle = games / 30 },
    };
}
