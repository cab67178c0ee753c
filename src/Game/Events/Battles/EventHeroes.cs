using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Battles;

/// <summary>The heroes who can fight in the next battle of an event, and the points for their victories.</summary>
public sealed class EventHeroes(CurrentEvent current)
{
    /// <summary>The allowed heroes; empty if all are allowed.</summary>
    public HeroInfo[] allowed { get; }
        = [.. (FindRules(current)?.allowedHeroes ?? []).Select(number => HeroesManager.GetInfo(number)).OfType<HeroInfo>()];

    /// <summary>The player's heroes who are allowed in the event.</summary>
    public HeroInfo[] ready => [.. HeroSortOrder.GetAll().Where(hero => HeroesManager.HasJoined(hero) && CanFight(hero))];

    /// <summary>The hero for the next battle: the player's usual leader if allowed, otherwise another allowed hero.</summary>
    public HeroInfo leader => HeroSortOrder.FindLeader(CanFight);

    /// <summary>Whether the first victory of each hero earns additional points.</summary>
    public bool differ => current.rules.battle?.pointsForNewWinner > 0;

    /// <summary>Whether a hero other than the current leader can earn the additional points for a first victory.</summary>
    public bool isOthersTurn => differ && current.phase == ChallengePhase.Active
        && HeroesManager.GetItems().Any(hero => hero != leader && HeroesManager.HasJoined(hero) && CanFight(hero) && !HasWon(hero));

    public bool HasWon(HeroInfo hero) => current.progress.winners?.Contains(hero.clientId) == true;

    /// <summary>The points for a hero's next victory in the event's battle.</summary>
    public int GetPoints(HeroInfo hero)
        => current.rules.battle is { } battle ? battle.pointsForVictory + (HasWon(hero) ? 0 : battle.pointsForNewWinner) : 0;

    /// <summary>The number of victories that the current leader needs for the next reward on the event's road. Other heroes may need fewer.</summary>
    public int CountVictories(RewardStep next)
    {
        var (points, usual) = (current.progress.points, current.rules.pointsForVictory);
        var first = usual + (HasWon(leader) ? 0 : current.rules.pointsForNewWinner);
        var count = next.CountVictories(points, first);
        return count <= 1 ? count : 1 + next.CountVictories(points + first, usual);
    }

    /// <summary>Shows the heroes in a grid, where the player chooses one of them.</summary>
    public void ShowIn(HeroesGridComponent grid)
    {
        grid.Describe = portrait => portrait.SetGain(differ && !portrait.isMissing ? GetPoints(portrait.hero) : 0, differ && HasWon(portrait.hero));
        grid.SetInfo(offered: null, allowed);
    }

    private bool CanFight(HeroInfo hero) => allowed.Length == 0 || allowed.Contains(hero);

    private static ChallengeGroupItem.ChallengeItem? FindRules(CurrentEvent current)
        => current.rules.ruleGroup is { currentStep: { } step } group ? group.challenges?.ElementAtOrDefault(step.challengeIndex) : null;
}
