using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes what the places of heroes have brought in their leagues of the week.</summary>
internal sealed class TakePlaces : Habit
{
    public override void Follow(Player player)
    {
        if (player.heroes.Any(hero => hero.leagueEnds.Count > 0)) player.Do(Calls.Leagues.TakeForSeasonEnd, new SeasonHeroRewardTO());
    }
}
