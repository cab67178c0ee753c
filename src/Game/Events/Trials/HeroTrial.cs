using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;

namespace VL2.Events.Trials;

/// <summary>The limited number of battles of a hero in an event, with their results.</summary>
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

    /// <summary>Whether the hero's battles begin later than those of others.</summary>
    public bool isWaiting => data.secs > 0;
    public double secondsLeft => SocialUtils.player.challenges.GetSeconds(current.number, heroId);

    public bool isWon => data.wins >= battles;

    /// <summary>
    /// Whether the player can restart the trial. That is possible after the first defeat, since they can't win all battles any more.
    /// </summary>
    public bool canBeginAnew => isGoingOn && data.games > data.wins;

    /// <summary>Whether all battles are over, and at least one was lost.</summary>
    public bool isLost => data.games >= battles && !isWon;

    /// <summary>Whether only the last victory is missing, and the server offers it for a price.</summary>
    public bool canBuyVictory => isLost && data.wins == battles - 1 && data.victoryPriceGems > 0;

    /// <summary>The price to restart all battles.</summary>
    public CostTO[] resetPrice => new CostResources(0, data.resetPriceGems).ToCostArray();

    /// <summary>The trials of all heroes. The newest heroes come first, and those whose battles haven't begun come last.</summary>
    public static HeroTrial[] GetAll(CurrentEvent current) => current.rules.heroChallenges is { items: { } items } rules
        ? [.. items.Reverse().OrderBy(data => data.secs).Select(data => new HeroTrial(current, rules, data))]
        : [];

    /// <summary>The result of a battle. Victories are sorted to the beginning, and defeats to the end.</summary>
    public State GetState(int battle)
    {
        var lost = data.games - data.wins;
        if (battle < data.wins) return State.Won;
        return battle >= battles - lost ? State.Lost : State.Open;
    }

    /// <summary>The points for a victory in the battle.</summary>
    public int GetPoints(int battle) => Array.Find(rules.rewards ?? [], reward => reward.wins == battle + 1)?.points ?? 0;
}
