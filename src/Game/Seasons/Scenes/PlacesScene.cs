using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Seasons.Places;
using VL2.ServerApi;
using static VL2.ServerApi.BoardTO;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Seasons.Scenes;

/// <summary>The places of a season, on a server with many people and with few.</summary>
internal static class PlacesScene
{
    /// <summary>Where each begins.</summary>
    public static readonly int[] leagues = [0, 100, 250, 450, 700, 1000, 1400, 1900];

    [GalleryScene("screens/season/places")]
    public static void ShowMany() => Open(rating: 1240, best: 30, place: 1372);

    [GalleryScene("screens/season/places/alone")]
    public static void ShowAlone() => Open(rating: 1373, best: 30, place: 27, isAlone: true);

    [GalleryScene("screens/season/places/newcomer")]
    public static void ShowNewcomer() => Open(rating: 0, best: 3, place: 0);

    /// <param name="best">So many stand at the top.</param>
    /// <param name="place">The player's own; 0 for none.</param>
    /// <param name="isAlone">All others are neighbours.</param>
    private static void Open(int rating, int best, int place, bool isAlone = false)
    {
        AccountScenes.SignIn();
        ServerTables.instance.leagues.data = new()
        {
            items = [.. leagues.Select((begin,
                league) =>
                new LeaderboardAwardsTO.AwardTO
                {
                    rating = begin, chestGold = 5 * league, chestId = league == 0 ? 0 : league < 3 ? 12 : league < 6 ? 13 : 14,
                })],
        };
        SocialUtils.player.SetLeague(new() { leagueIndex = FindLeague(rating), leagueRating = rating });
        var first = Enumerable.Range(1, best).Select(other => Make(other, 2210 - 31 * other)).ToArray();
        LeaderboardTrophyRoadUserInfoTO[] around = place == 0 ? []
            : [.. Enumerable.Range(place - 4, 9).Select(other => Make(other, rating + 3 * (place - other)))];
        if (isAlone) foreach (var neighbour in first) neighbour.userId = -neighbour.position;
        if (isAlone) around = [.. first.Skip(place - 5).Take(9)];
        var own = Array.Find(around, person => person.position == place);
        if (own != null) (own.userId, own.name) = (1, SocialUtils.player.userName);
        WindowSystem.Show<PlacesScreen>()!.Get<PlacesComponent>()!.SetBoard(new()
        {
            list = first,
            nearestUserScores = around,
            myInfoTo = own,
            leagueRewards = [.. leagues.Select((_, league) => GiftTable.Make(Currency.Gold, 340 + 80 * league))],
        });
    }

    private static LeaderboardTrophyRoadUserInfoTO Make(int place, int rating) => new()
    {
        userId = 1000 + place,
        name = Localization.Get("Gallery|Player", place * 7919 % 10_000),
        avatarIndex = 1 + place % 6,
        avatarBorderIndex = 1 + place % 3,
        sharedData = "",
        position = place,
        score = rating,
        leagueIndex = FindLeague(rating),
        cargo = place > 30 ? null : GiftTable.Make(Type.Chest, place == 1 ? 14 : place <= 3 ? 13 : 12, 1),
    };

    public static int FindLeague(int rating) => Array.FindLastIndex(leagues, begin => rating >= begin);
}
