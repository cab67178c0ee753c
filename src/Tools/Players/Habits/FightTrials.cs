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
        foreach (var days in GetTrials(player))
            foreach (var hero in player.heroes.Reverse())
                if (HasBegun(player, days, hero) && (Find(player, days, hero)?.games ?? 0) < days.rules.trials!.points.Length)
                    return (days.rules.number, hero.clientId);
        return null;
    }

    public override void Follow(Player player)
    {
        foreach (var days in GetTrials(player).ToArray())
            foreach (var hero in player.heroes.ToArray())
                if (Find(player, days, hero) is { hasLost: true, restarts: 0 } trialProgress
                    && trialProgress.games == days.rules.trials!.points.Length)
                    player.Do(Calls.Events.RestartTrials, new ResetHeroChallengeTO { challengeId = days.rules.number, heroId = hero.clientId });
    }

    private static IEnumerable<EventOccurrence> GetTrials(Player player)
        => player.GetEvents().Where(days => days.rules.trials != null && days.GetPhase(GetToday(player)) == ChallengePhase.Active);

    private static bool HasBegun(Player player, EventOccurrence days, OwnedHero hero)
        => days.firstDay + days.rules.trials!.GetDelay(player.person.heroes.FindIndex(owned => owned.clientId == hero.clientId)) <= GetToday(player);

    private static int GetToday(Player player) => Calendar.GetDay(player.server.clock.GetUnixTime());

    private static TrialProgress? Find(Player player, EventOccurrence days, OwnedHero hero)
        => player.person.ReadProgress(days).trials.Find(trialProgress => trialProgress.hero == hero.clientId);
}
