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
        foreach (var occurrence in GetTrials(player))
            foreach (var hero in player.heroes.Reverse())
                if (HasBegun(player, occurrence, hero) && (Find(player, occurrence, hero)?.games ?? 0) < occurrence.rules.trials!.points.Length)
                    return (occurrence.rules.number, hero.clientId);
        return null;
    }

    public override void Follow(Player player)
    {
        foreach (var occurrence in GetTrials(player).ToArray())
            foreach (var hero in player.heroes.ToArray())
                if (Find(player, occurrence, hero) is { hasLost: true, restarts: 0 } trialProgress
                    && trialProgress.games == occurrence.rules.trials!.points.Length)
                    player.Do(Calls.Events.RestartTrials, new ResetHeroChallengeTO { challengeId = occurrence.rules.number, heroId = hero.clientId });
    }

    private static IEnumerable<EventOccurrence> GetTrials(Player player)
        => player.GetEvents().Where(occurrence => occurrence.rules.trials != null && occurrence.GetPhase(GetToday(player)) == ChallengePhase.Active);

    private static bool HasBegun(Player player, EventOccurrence occurrence, OwnedHero hero)
        => occurrence.firstDay
            + occurrence.rules.trials!.GetDelay(player.person.heroes.FindIndex(owned => owned.clientId == hero.clientId)) <= GetToday(player);

    private static int GetToday(Player player) => Calendar.GetDay(player.server.clock.GetUnixTime());

    private static TrialProgress? Find(Player player, EventOccurrence occurrence, OwnedHero hero)
        => player.person.ReadProgress(occurrence).trials.Find(trialProgress => trialProgress.hero == hero.clientId);
}
