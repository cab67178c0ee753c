using KX.Engine;
using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Chooses the heroes for an event's trials, the favourite hero last. When a hero has no battles left and has lost some, restarts their trials. This
/// happens only once for each hero, because only the first restart is free.
/// </summary>
internal sealed class FightTrials : Habit
{
    /// <returns>The number of the event and the id of the hero for the next battle; null if no battle is left today.</returns>
    public static (int number, int hero)? FindNext(Player player)
    {
        foreach (var eventRun in GetTrials(player))
            foreach (var hero in player.heroes.Reverse())
                if (HasBegun(player, eventRun, hero) && (Find(player, eventRun, hero)?.games ?? 0) < eventRun.rules.trials!.points.Length)
                    return (eventRun.rules.number, hero.clientId);
        return null;
    }

    public override void Follow(Player player)
    {
        foreach (var eventRun in GetTrials(player).ToArray())
            foreach (var hero in player.heroes.ToArray())
                if (Find(player, eventRun, hero) is { hasLost: true, restarts: 0 } trialProgress
                    && trialProgress.games == eventRun.rules.trials!.points.Length)
                    player.Do(Calls.Events.RestartTrials, new ResetHeroChallengeTO { challengeId = eventRun.rules.number, heroId = hero.clientId });
    }

    private static IEnumerable<EventOccurrence> GetTrials(Player player)
        => player.GetEvents().Where(eventRun => eventRun.rules.trials != null && eventRun.GetPhase(GetToday(player)) == ChallengePhase.Active);

    private static bool HasBegun(Player player, EventOccurrence eventRun, OwnedHero hero)
        => eventRun.firstDay
            + eventRun.rules.trials!.GetDelay(player.person.heroes.FindIndex(owned => owned.clientId == hero.clientId)) <= GetToday(player);

    private static int GetToday(Player player) => Calendar.GetDay(player.server.clock.GetUnixTime());

    private static TrialProgress? Find(Player player, EventOccurrence eventRun, OwnedHero hero)
        => player.person.ReadProgress(eventRun).trials.Find(trialProgress => trialProgress.hero == hero.clientId);
}
