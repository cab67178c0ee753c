using Server.People;
using VL2.Database.Values;
using VL2.Managers.Multiplayer;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Economy;

/// <summary>Heroes have a rating each. Their sum leads along the road and through the leagues.</summary>
public sealed class Ratings
{
    [Limits(0, 10_000)] public required int win;

    /// <summary>What a defeat takes from heroes who have at least a certain rating. The highest that fits counts.</summary>
    public required Loss[] defeat;

    /// <summary>How many rated matches a hero fights before their rating is shown: the first ones say little.</summary>
    public int qualification;

    /// <summary>The sums at which the leagues begin.</summary>
    [NeverNone] public required int[] leagues;

    /// <summary>Trophies for whoever has ever reached a league.</summary>
    public required Honour[] honours;
    public required Step[] road;
    public required SeasonEnd seasonEnd;

    /// <summary>The league for a sum of ratings, from 0.</summary>
    public int GetLeague(int sum) => Math.Max(0, Array.FindLastIndex(leagues, from => sum >= from));

    /// <summary>
    /// The highest rating that was beaten in a match. Computer players have none, only a league: there they stand at the beginning.
    /// </summary>
    public int? FindBeaten(HistoryItem match)
    {
        if (match.matcher == (int)BattleType.Custom || !Array.Exists(match.players!, player => player.win)) return null;
        return match.players!.Where(player => !player.win)
            .Max(player => player.userInfo!.userId > 0 ? player.userInfo.leagueRating : leagues[player.userInfo.leagueIndex]);
    }

    /// <summary>What a match does to a hero's rating.</summary>
    public int GetChange(int rating, bool won) => won ? win : -Math.Min(rating, FindLoss(rating));

    /// <summary>What a defeat takes at a rating. Below the lowest that is named it takes nothing.</summary>
    private int FindLoss(int rating) => defeat.Where(loss => rating >= loss.from).MaxBy(loss => loss.from)?.points ?? 0;

    public sealed class Loss
    {
        public required int from;
        public required int points;
    }

    public sealed class Honour
    {
        /// <summary>The league that has to be reached, from 0.</summary>
        public required int league;
        public required Trophy trophy;
    }

    public sealed class Step
    {
        public required int rating;
        public required Reward reward;

        /// <summary>What comes in place of the reward for whoever has its border since an earlier season.</summary>
        public Reward again = [];
    }

    public sealed class SeasonEnd
    {
        /// <summary>The rating to which all heroes return who are above it.</summary>
        public required int rating;

        /// <summary>For how many points that they lose there heroes get a piece of gold.</summary>
        [NeverNone] public required int pointsPerGold;

        /// <summary>Hundredths of a level as a <see cref="LevelShare"/> for everybody who has fought, and how many more for each league.</summary>
        [NeverNone] public required int levelShare;
        public required int leagueLevelShare;

        /// <summary>What the first places of the season bring.</summary>
        public required Contest ladder;

        /// <summary>Trophies for whoever has reached a league in the season that ends.</summary>
        public required Honour[] honours;

        /// <param name="league">From 0.</param>
        public Reward GetShare(int league) => [new LevelShare { count = levelShare + league * leagueLevelShare }];
    }
}
