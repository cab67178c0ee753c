using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Events;

/// <summary>Who can fight the next battle of an event, and what their victories bring there.</summary>
public sealed class EventHeroes(CurrentEvent current)
{
    /// <summary>All, if none are named.</summary>
    public HeroInfo[] allowed { get; }
        = [.. (FindRules(current)?.allowedHeroes ?? []).Select(number => HeroesManager.GetInfo(number)).OfType<HeroInfo>()];

    /// <summary>Whom the player leads anyway, if that is possible there.</summary>
    public HeroInfo leader
    {
        get
        {
            var usual = HeroesManager.instance.leader;
            return allowed.Length == 0 || allowed.Contains(usual) ? usual
                : HeroOrder.GetAll().FirstOrDefault(hero => allowed.Contains(hero) && HeroesManager.HasJoined(hero)) ?? usual;
        }
    }

    /// <summary>The first victory of each counts more than those that follow.</summary>
    public bool differ => current.rules.battle?.pointsForNewWinner > 0;

    public bool HasWon(HeroInfo hero) => current.progress.winners?.Contains(hero.clientId) == true;

    /// <summary>What their next victory brings in the event's battle.</summary>
    public int GetPoints(HeroInfo hero)
        => current.rules.battle is { } battle ? battle.pointsForVictory + (HasWon(hero) ? 0 : battle.pointsForNewWinner) : 0;

    /// <summary>So few victories lead to that step of its road if heroes win who haven't yet.</summary>
    public int CountVictories(RewardStep next)
    {
        var (points, usual, first) = (current.progress.points, current.rules.pointsForVictory, current.rules.pointsForNewWinner);
        if (first == 0) return next.CountVictories(points, usual);
        var others = HeroesManager.GetItems().Count(hero => HeroesManager.HasJoined(hero) && !HasWon(hero));
        var byOthers = int.Min(others, next.CountVictories(points, usual + first));
        return byOthers + next.CountVictories(points + byOthers * (usual + first), usual);
    }

    /// <summary>Lets the player choose among them.</summary>
    public void ShowIn(HeroesGridComponent grid)
    {
        grid.Describe = face => face.SetGain(differ && !face.isMissing ? GetPoints(face.hero) : 0, differ && HasWon(face.hero));
        grid.SetInfo(offered: null, allowed);
    }

    private static ServerApi.ChallengeGroupItem.ChallengeItem? FindRules(CurrentEvent current)
        => current.rules.ruleGroup is { currentStep: { } step } group ? group.challenges?.ElementAtOrDefault(step.challengeIndex) : null;
}
