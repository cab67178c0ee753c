using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;

namespace VL2.Events.Trials;

/// <summary>The few battles that a hero has in an event, and how they have ended until now.</summary>
internal sealed record HeroTrial(CurrentEvent current, HeroChallengesTO rules, HeroChallengesTO.HeroChallengeTO data)
{
    public enum State
    {
        Open,
        Won,
        Lost,
    }

    public int heroId => data.heroId;
    public int battles => rules.maxGames;
    public bool isGoingOn => current.phase == ChallengePhase.Active;
    public bool canFight => isGoingOn && !isWaiting && data.games < battles;

    /// <summary>Whether the hero's battles begin later, since others come first.</summary>
    public bool isWaiting => data.secs > 0;
    public double secondsLeft => SocialUtils.player.challenges.GetSeconds(current.number, heroId);

    public bool isWon => data.wins >= battles;

    /// <summary>Whether the player can begin anew. Whoever has lost a battle can't win all any more, and needn't fight those that are left.</summary>
    public bool canBeginAnew => isGoingOn && data.games > data.wins;

    /// <summary>Whether all battles are over, and one was lost.</summary>
    public bool isLost => data.games >= battles && !isWon;

    /// <summary>Whether only the last victory is missing, and the server names a price for it.</summary>
    public bool canBuyVictory => isLost && data.wins == battles - 1 && data.victoryPriceGems > 0;

    /// <summary>The price for fighting all battles anew.</summary>
    public CostTO[] resetPrice => new CostResources(0, data.resetPriceGems).ToCostArray();

    /// <summary>
    /// The trials of all heroes. Those who have joined last come first, as they have fought least. Heroes who still wait for their battles stand
    /// behind them.
    /// </summary>
    public static HeroTrial[] GetAll(CurrentEvent current) => current.rules.heroChallenges is { items: { } items } rules
        ? [.. items.Reverse().OrderBy(data => data.secs).Select(data => new HeroTrial(current, rules, data))]
        : [];

    /// <summary>How a battle has ended. Victories stand at the beginning, and lost battles at the end.</summary>
    public State GetState(int battle)
    {
        var lost = data.games - data.wins;
        if (battle < data.wins) return State.Won;
        return battle >= battles - lost ? State.Lost : State.Open;
    }

    /// <summary>How many points the victory in a battle brings, or has brought.</summary>
    public int GetPoints(int battle) => Array.Find(rules.rewards ?? [], reward => reward.wins == battle + 1)?.points ?? 0;
}
