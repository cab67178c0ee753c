using Server.People;
using VL2.Database.Values;
using VL2.Managers.Multiplayer;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Economy;

/// <summary>
/// The rules for the ratings of heroes. The sum of a player's ratings determines their league and the steps they reach on the road of rewards.
/// </summary>
public sealed class Ratings
{
    [Limits(0, 10_000)] public required int win;

    /// <summary>What a defeat costs heroes from a certain rating on. The highest entry that applies counts.</summary>
    public required RatingLoss[] defeat;

    /// <summary>How many rated matches a hero fights before their rating is shown, since a few matches say little about their strength.</summary>
    public int qualification;

    /// <summary>The sums of ratings at which the leagues begin.</summary>
    [NotEmpty] public required int[] leagues;

    /// <summary>Trophies for players who have ever reached a league.</summary>
    public required LeagueTrophy[] honours;
    public required Step[] road;
    public required SeasonEnd seasonEnd;

    /// <summary>The league for a sum of ratings, from 0.</summary>
    public int GetLeague(int sum) => Math.Max(0, Array.FindLastIndex(leagues, from => sum >= from));

    /// <summary>
    /// The highest rating among the losers of a match; null for custom matches, and if nobody has won. Computer players count with the lowest rating
    /// of their league.
    /// </summary>
    public int? FindBeaten(HistoryItem match)
    {
        if (match.matcher == (int)BattleType.Custom || !Array.Exists(match.players!, player => player.win)) return null;
        return match.players!.Where(player => !player.win)
            .Max(player => player.userInfo!.userId > 0 ? player.userInfo.leagueRating : leagues[player.userInfo.leagueIndex]);
    }

    /// <summary>By how much a match changes a hero's rating.</summary>
    public int GetChange(int rating, bool won) => won ? win : -Math.Min(rating, FindLoss(rating));

    /// <summary>What a defeat costs at a rating. Below the lowest entry, it costs nothing.</summary>
    private int FindLoss(int rating) => defeat.Where(loss => rating >= loss.from).MaxBy(loss => loss.from)?.points ?? 0;

    public sealed class RatingLoss
    {
        public required int from;
        public required int points;
    }

    public sealed class LeagueTrophy
    {
        /// <summary>The league that has to be reached, from 0.</summary>
        public required int league;
        public required Trophy trophy;
    }

    public sealed class Step
    {
        public required int rating;
        public required Reward reward;

        /// <summary>Replaces the reward for players who can't use all of it any more, for example because they have its border.</summary>
        public Reward again = [];
    }

    public sealed class SeasonEnd
    {
        /// <summary>The rating to which all heroes above it are reset.</summary>
        public required int rating;

        /// <summary>For how many rating points lost in the reset a player gets one piece of gold.</summary>
        [NotEmpty] public required int pointsPerGold;

        /// <summary>
        /// The <see cref="LevelShare"/> for players who have fought in the season, and how much each league above the first adds to it.
        /// </summary>
        [NotEmpty] public required int levelShare;
        public required int leagueLevelShare;

        /// <summary>The prizes for the best players of the season.</summary>
        public required Contest ladder;

        /// <summary>Trophies for players who have reached a league in the season that ends.</summary>
        public required LeagueTrophy[] honours;

        /// <param name="league">From 0.</param>
        public Reward GetShare(int league) => [new LevelShare { count = levelShare + league * leagueLevelShare }];
    }
}
