using Server.People;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>Small leagues in which heroes collect tokens for a week.</summary>
public sealed class HeroLeagues : Contest
{
    /// <summary>The hero ratings at which the leagues begin.</summary>
    [NotEmpty] public required int[] leagues;
    [Limits(1, 10_000)] public required int days;
    [Limits(0, 1_000_000)] public required int winTokens;
    [Limits(0, 1_000_000)] public required int defeatTokens;

    /// <summary>How many more tokens a victory brings for each opponent after the first. A team counts as one opponent.</summary>
    [Limits(0, 1_000_000)] public int opponentTokens;

    /// <summary>How many more tokens each win in a row brings than the one before, and the most that this adds to a win.</summary>
    [Limits(0, 1_000_000)] public required int rowTokens;
    [Limits(0, 1_000_000)] public required int rowTokensMax;

    /// <summary>How many wins in a row promote a hero to the next league at once.</summary>
    [NotEmpty] public required int winsToRise;

    /// <summary>The reward for a promotion by wins in a row.</summary>
    public Reward riseReward = [];

    /// <summary>By how many percent each league above the first raises the gold of the prizes.</summary>
    [Limits(0, 100_000)] public required int leagueGoldPercent;

    /// <summary>The trophy for players who have been first at the end of a week.</summary>
    public required Trophy honour;

    /// <summary>The league for a rating, from 0.</summary>
    public int GetLeague(int rating) => Math.Max(0, Array.FindLastIndex(leagues, from => rating >= from));

    /// <param name="row">The number of wins in a row, including the one that brings the tokens.</param>
    public int GetRowTokens(int row) => Math.Min(rowTokensMax, Math.Max(0, row - 1) * rowTokens);

    public Reward GetPrize(int league, int place) => GetPrize(league, FindPrize(place));

    public Reward GetPrize(int league, Prize prize)
        => [.. prize.reward.Select(item => item is Gold
            ? new Gold { count = int.CreateSaturating(item.count + (long)item.count * league * leagueGoldPercent / 100) } : item)];
}
