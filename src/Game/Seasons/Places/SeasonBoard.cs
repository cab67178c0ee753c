using VL2.Boards;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Seasons.Places;

/// <summary>One of the boards of a season. What was seen of it stays until the server has told something newer.</summary>
internal sealed class SeasonBoard(Action<Action<ResponseData<BoardTO>>> ask, Func<BoardTO, List<BoardRow>> describe)
{
    /// <summary>For the season that runs.</summary>
    private const int Running = -1;

    /// <summary>The server puts whoever asks among the others.</summary>
    private const long Oneself = 0;

    public BoardTO? known { get; set; }

    public List<BoardRow> rows => known == null ? [] : describe(known);

    /// <summary>Everybody who has fought in it.</summary>
    public static SeasonBoard OfAll(int season = Running)
        => new(callback => NetworkManager.GetLeaderboard(season, callback), board => PlaceRows.OfLadder(board, isRunning: season == Running));

    /// <summary>Those who have come to a league, and no further.</summary>
    public static SeasonBoard OfLeague(int league)
        => new(callback => NetworkManager.GetLeaderboardByLeague(Oneself, league, callback), board => PlaceRows.OfLeague(board, league));

    /// <summary>Those who fight with a hero.</summary>
    public static SeasonBoard OfHero(int hero)
        => new(callback => NetworkManager.GetLeaderboardByHero(Oneself, hero, callback), PlaceRows.OfHero);

    /// <param name="onEnd">Hears whether the server has answered.</param>
    public void Fetch(Action<bool> onEnd) => ask(answer =>
    {
        if (answer.data is { list: not null } news) known = news;
        onEnd(answer.error == null);
    });
}
