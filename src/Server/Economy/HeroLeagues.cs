using Server.People;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>Small leagues in which heroes collect tokens for a week.</summary>
public sealed class HeroLeagues : Contest
{
    /// <summary>The ratings of a hero at which the leagues begin.</summary>
    [NeverNone] public required int[] leagues;
    [Limits(1, 10_000)] public required int days;
    [Limits(0, 1_000_000)] public required int winTokens;
    [Limits(0, 1_000_000)] public required int defeatTokens;

    /// <summary>What a victory over several opponents adds for each but the first.</summary>
    [Limits(0, 1_000_000)] public int opponentTokens;

    /// <summary>What each further win in a row adds, and how much that can be at most.</summary>
    [Limits(0, 1_000_000)] public required int rowTokens;
    [Limits(0, 1_000_000)] public required int rowTokensMax;

    /// <summary>How many wins in a row lift a hero into the next league at once.</summary>
    [NeverNone] public required int winsToRise;

    /// <summary>What a hero who rises like that brings along.</summary>
    public Reward riseReward = [];

    /// <summary>What each league adds to the gold of all places.</summary>
    [Limits(0, 100_000)] public required int leagueGoldPercent;

    /// <summary>The trophy for whoever has ever been the first at the end of a week.</summary>
    public required Trophy honour;

    /// <summary>The league for a rating, from 0.</summary>
    public int GetLeague(int rating) => Math.Max(0, Array.FindLastIndex(leagues, from => rating >= from));

    /// <param name="row">Wins in a row, with this one.</param>
    public int GetRowTokens(int row) => Math.Min(rowTokensMax, Math.Max(0, row - 1) * rowTokens);

    public Reward GetPrize(int league, int place) => GetPrize(league, FindPrize(place));

    public Reward GetPrize(int league, Prize prize)
        => [.. prize.reward.Select(some => some is Gold
            ? new Gold { count = int.CreateSaturating(some.count + (long)some.count * league * leagueGoldPercent / 100) } : some)];
}
