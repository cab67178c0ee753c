using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Seasons.Scenes;

/// <summary>Announcements about the season over the main menu.</summary>
internal static class SeasonAnnouncementScenes
{
    [GalleryScene("screens/season-end")]
    public static Node EndSeason(Pictures pictures) => End(pictures, new()
    {
        season = 3,
        leagueId = 4,
        rating = 812,
        place = 12,
        chests = [GiftKinds.Make(GiftType.Chest, 12, 1)],
        goldForParticipation = 103,
        heroSeasonRatingRecalculations = [Lower(1, 462), Lower(3, 118), Lower(5, 74)],
        cargoes =
        [
            GiftKinds.Make(Currency.Gold, 1240), GiftKinds.Make(Currency.Gems, 32), GiftKinds.Make(Currency.Runes, 15),
            .. Enumerable.Range(1, 9).Select(card => GiftKinds.Make(GiftType.Card, card, 3 * card)),
            .. Enumerable.Range(1, 5).Select(hero => GiftKinds.Make(GiftType.Soul, hero, 4 * hero)),
            GiftKinds.Make(GiftType.Emotion, 11, 1), GiftKinds.Make(GiftType.Trophy, 17, 1),
        ],
        hadRest = true,
        proLeaguePercentage = 2,
        hasMatchMovedOn = true,
    });

    private static HeroSeasonRatingRecalculationTO Lower(int hero, int rating) => new()
    {
        heroId = hero, achievedRating = rating, recalculatedRating = 50, compensation = [GiftKinds.Make(Currency.Gold, (rating - 50) / 4)],
    };

    /// <summary>The end of a season for a player who has played little.</summary>
    [GalleryScene("screens/season-end/short")]
    public static Node EndShortSeason(Pictures pictures)
        => End(pictures, new() { season = 1, rating = 36, cargoes = [GiftKinds.Make(Currency.Gold, 32)] });

    [GalleryScene("screens/new-league")]
    public static Node ReachLeague(Pictures pictures)
    {
        var menu = OpenMain(pictures);
        WindowSystem.Show<NewLeaguePopupScreen>(screen => screen.OnParametersPass(3, last: 2));
        return menu;
    }

    /// <summary>A league whose chests contain more cards.</summary>
    [GalleryScene("screens/new-league/cards")]
    public static Node FindCards(Pictures pictures)
    {
        var menu = OpenMain(pictures);
        DescribeCards();
        WindowSystem.Show<NewLeaguePopupScreen>(screen => screen.OnParametersPass(1, last: 0));
        return menu;
    }

    /// <summary>The main menu of a player who knows the season and its leagues.</summary>
    private static Node OpenMain(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.Season | 1L << (int)FeatureId.HeroLeagues);
        SeasonRankingsScene.TellTerms();
        return menu;
    }

    /// <summary>Defines the cards in chests. The chests of the second league contain more cards.</summary>
    public static void DescribeCards() => ServerTables.instance.chests.data = new()
    {
        chestConfigs = [.. new[] { 4, 6 }.Select((cards, league) => new ChestsConfigTO.ChestConfigTO
        {
            clientId = 12, league = league,
            cards = new() { newCards = new() { pool = [new() { skills = [.. Enumerable.Range(9, cards)] }] } },
        })],
    };

    private static Node End(Pictures pictures, SeasonCompletionTO end)
    {
        var menu = MenuScenes.OpenMain(pictures);
        WindowSystem.Show<SeasonEndScreen>(screen => screen.OnParametersPass(end));
        return menu;
    }
}
