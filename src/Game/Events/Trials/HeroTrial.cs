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

    /// <summary>Others begin before this hero.</summary>
    public bool isWaiting => data.secs > 0;
    public double secondsLeft => SocialUtils.player.challenges.GetSeconds(current.number, heroId);

    public bool isWon => data.wins >= battles;

    /// <summary>Whoever has lost one can't win all any more, and needn't fight those that are left.</summary>
    public bool canBeginAnew => isGoingOn && data.games > data.wins;

    /// <summary>All are over, and one was lost.</summary>
    public bool isLost => data.games >= battles && !isWon;

    /// <summary>Only the last victory is missing, and the server names a price for it.</summary>
    public bool canBuyVictory => isLost && data.wins == battles - 1 && data.victoryPriceGems > 0;

    /// <summary>For all battles anew.</summary>
    public CostTO[] resetPrice => new CostResources(0, data.resetPriceGems).ToCostArray();

    /// <summary>Those who have joined last come first: they have fought least. Whoever still waits for their battles stands behind them.</summary>
    public static HeroTrial[] GetAll(CurrentEvent current) => current.rules.heroChallenges is { items: { } items } rules
        ? [.. items.Reverse().OrderBy(data => data.secs).Select(data => new HeroTrial(current, rules, data))]
        : [];

    /// <summary>Victories stand at the beginning, and lost battles at the end.</summary>
    public State GetState(int battle) => battle < data.wins ? State.Won : battle >= battles - (data.games - data.wins) ? State.Lost : State.Open;

    /// <summary>What that victory brings, or has brought.</summary>
    public int GetPoints(int battle) => Array.Find(rules.rewards ?? [], reward => reward.wins == battle + 1)?.points ?? 0;
}
