using KX;
using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Seasons.Rankings;
using VL2.ServerApi;
using static VL2.ServerApi.BoardTO;

namespace VL2.Seasons.Scenes;

/// <summary>The rankings of a season, with many players and with few.</summary>
internal static class SeasonRankingsScene
{
    /// <summary>The rating at which each league begins.</summary>
    public static readonly int[] leagues = [0, 100, 250, 450, 700, 1000, 1400, 1900];

    [GalleryScene("screens/season/places")]
    public static void ShowMany() => Open(rating: 1240, best: 30, place: 1372, first: 1201);

    [GalleryScene("screens/season/places/alone")]
    public static void ShowAlone() => Open(rating: 1373, best: 30, place: 27, isAlone: true);

    [GalleryScene("screens/season/places/newcomer")]
    public static void ShowNewcomer() => Open(rating: 0, best: 3, place: 0);

    /// <summary>The ranking of everyone in the season.</summary>
    [GalleryScene("screens/season/places/all")]
    public static void ShowAll() => Open(rating: 1373, best: 30, place: 27, isAlone: true, look: screen => Turn(screen, leagues.Length));

    [GalleryScene("screens/season/places/hero")]
    public static void ShowHero() => Open(rating: 412, best: 12, place: 17, look: screen => screen.ShowHero(3));

    /// <summary>The ranking of a past season.</summary>
    [GalleryScene("screens/season-end/places")]
    public static void ShowEnd()
    {
        AdvancedPlayer.SignIn();
        var ranking = WindowSystem.Show<SeasonResultScreen>(screen => screen.OnParametersPass(season: 3))!.Get<SeasonLeaderboardComponent>()!;
        ranking.board.known = Describe(rating: 1373, best: 30, place: 27, isAlone: true, firstPlace: 1);
        ranking.Refresh();
    }

    /// <summary>The ranking of a league that nobody has reached yet.</summary>
    [GalleryScene("screens/season/places/empty")]
    public static void ShowEmpty() => Open(rating: 1240, best: 0, place: 0, look: screen => Turn(screen, 7));

    public static int FindLeague(int rating) => Array.FindLastIndex(leagues, begin => rating >= begin);

    /// <summary>Defines the advantages of the leagues.</summary>
    internal static void TellTerms() => ServerTables.instance.leagues.data = new()
    {
        items = [.. leagues.Select((begin, league) => new LeaderboardAwardsTO.AwardTO
        {
            rating = begin, chestGold = 5 * league, chestId = league == 0 ? 0 : league < 3 ? 12 : league < 6 ? 13 : 14,
        })],
    };

    /// <param name="best">How many of the best players the ranking lists.</param>
    /// <param name="first">
    /// The place of the first player in the ranking. It can be above 1, because the ranking of a league shows places among all players.
    /// </param>
    /// <param name="place">The player's place; 0 for none.</param>
    /// <param name="isAlone">Whether all other players are controlled by the computer.</param>
    /// <param name="look">Switches to another ranking; null to keep the ranking of the player's league.</param>
    private static void Open(int rating, int best, int place, bool isAlone = false, int first = 1, Action<LeaderboardScreen>? look = null)
    {
        AdvancedPlayer.SignIn();
        LastSeenPlace.Remember(place + 12);
        TellTerms();
        ServerTables.instance.heroLeagues.data = new() { leaguesInfo = [Bring(1, 1, gold: 90), Bring(2, 3, gold: 60), Bring(4, 15, gold: 30)] };
        SocialUtils.player.SetLeague(new() { leagueIndex = FindLeague(rating), leagueRating = rating });
        var screen = WindowSystem.Show<LeaderboardScreen>()!;
        var known = Describe(rating, best, place, isAlone, first);
        Fill();
        if (look != null) Coroutines.RunNextFrame(() => Coroutines.RunNextFrame(GoOn)); // otherwise the player's own league would be selected later

        void GoOn()
        {
            look(screen);
            Fill();
        }

        void Fill()
        {
            foreach (var leaderboard in screen.boards) leaderboard.known = known;
            screen.Get<SeasonLeaderboardComponent>()!.Refresh();
        }

        static HeroLeaguesDivisionGroupsTO.HeroLeaguesDivisionGroupTO Bring(int from, int to, int gold)
            => new() { fromPlace = from, toPlace = to, rewards = [GiftKinds.Make(Currency.Gold, gold)] };
    }

    private static void Turn(LeaderboardScreen screen, int league) => screen.Get<LeaguesComponent>()!.MoveTo(league);

    private static BoardTO Describe(int rating, int best, int place, bool isAlone, int firstPlace)
    {
        var first = Enumerable.Range(firstPlace, best)
            .Select(other => Make(other, firstPlace == 1 ? 2210 - 31 * other : 1399 - (other - firstPlace))).ToArray();
        LeaderboardTrophyRoadUserInfoTO[] around = place == 0 ? []
            : [.. Enumerable.Range(int.Max(1, place - 4), 9).Select(other => Make(other, rating + 3 * (place - other)))];
        if (isAlone) foreach (var neighbour in first) neighbour.userId = -neighbour.position;
        if (isAlone) around = [.. first.Skip(place - 5).Take(9)];
        var own = Array.Find(around, person => person.position == place);
        if (own != null) (own.userId, own.name) = (1, SocialUtils.player.userName);
        return new()
        {
            list = first,
            nearestUserScores = around,
            myInfoTo = own,
            leagueRewards = [.. leagues.Select((_, league) => GiftKinds.Make(Currency.Gold, 340 + 80 * league))],
            bestPlayer = new() { userId = 1017, name = Localization.Get("Gallery|Player", 4096), wins = 9, position = 17 },
            seasonAdditionalRewards = [GiveChest(1, 1, 14), GiveChest(2, 3, 13), GiveChest(4, 30, 12)],
        };
    }

    private static SeasonAdditionalRewards GiveChest(int from, int to, int chest)
        => new() { startPlace = from, endPlace = to, rewards = [GiftKinds.Make(GiftType.Chest, chest, 1)] };

    private static LeaderboardTrophyRoadUserInfoTO Make(int place, int rating) => new()
    {
        userId = 1000 + place,
        name = Localization.Get("Gallery|Player", place * 7919 % 10_000),
        avatarIndex = 1 + place % 6,
        avatarBorderIndex = 1 + place % 3,
        heroId = 1 + place * 3 % 8,
        skinHeroIndex = place % 3,
        sharedData = "",
        premiumFlag = place % 5 == 2,
        position = place,
        score = rating,
        leagueIndex = FindLeague(rating),
        cargo = place > 30 ? null : GiftKinds.Make(GiftType.Chest, place == 1 ? 14 : place <= 3 ? 13 : 12, 1),
    };
}
