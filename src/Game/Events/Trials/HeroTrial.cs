using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;

namespace VL2.Events.Trials;

/// <summary>A hero's trial in an event: a limited number of battles, with their results.</summary>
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
    public bool isRunning => current.phase == ChallengePhase.Active;
    public bool canFight => isRunning && !isWaiting && data.games < battles;

    /// <summary>Whether this hero's trial hasn't opened yet. The trials of different heroes can open at different times.</summary>
    public bool isWaiting => data.secs > 0;
    public double secondsLeft => SocialUtils.player.challenges.GetSeconds(current.number, heroId);

    public bool isWon => data.wins >= battles;

    /// <summary>
    /// Whether the player can restart the trial. This is possible after the first defeat, because they can no longer win all battles.
    /// </summary>
    public bool canRestart => isRunning && data.games > data.wins;

    /// <summary>Whether all battles are over, and at least one was lost.</summary>
    public bool isLost => data.games >= battles && !isWon;

    /// <summary>Whether all battles are over with only one defeat, and the server sells the missing victory.</summary>
    public bool canBuyVictory => isLost && data.wins == battles - 1 && data.victoryPriceGems > 0;

    /// <summary>The price to restart all battles.</summary>
    public CostTO[] resetPrice => new CostResources(0, data.resetPriceGems).ToCostArray();

    /// <summary>
    /// The trials of all the player's heroes. First come those that have opened, starting with the hero who joined last, and then the others by
    /// opening time.
    /// </summary>
    public static HeroTrial[] GetAll(CurrentEvent current) => current.rules.heroChallenges is { items: { } items } rules
        ? [.. items.Reverse().OrderBy(data => data.secs).Select(data => new HeroTrial(current, rules, data))]
        : [];

    /// <summary>The result of a battle. Victories come first and defeats last, in whatever order they happened.</summary>
    public State GetState(int battle)
    {
        var lost = data.games - data.wins;
        if (battle < data.wins) return State.Won;
        return battle >= battles - lost ? State.Lost : State.Open;
    }

    /// <summary>The points for a victory in the battle.</summary>
    public int GetPoints(int battle) => Array.Find(rules.rewards ?? [], reward => reward.wins == battle + 1)?.points ?? 0;
}
