using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes what places have brought: those of heroes in their leagues of the week, and those in races and tournaments.</summary>
internal sealed class TakePlaces : Habit
{
    public override void Follow(Player player)
    {
        if (player.heroes.Any(hero => hero.leagueEnds.Count > 0)) player.Do(Calls.Leagues.TakeForSeasonEnd, new SeasonHeroRewardTO());
        foreach (var end in player.person.contestEnds.ToArray())
            player.Do(Calls.Events.TakeRestOfSeason, new TakeChallengeAllCargoTO { challengeId = end.number });
    }
}
