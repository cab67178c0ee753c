using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes the rewards for places in the heroes' weekly leagues, in races and in tournaments.</summary>
internal sealed class TakeRankingRewards : Habit
{
    public override void Follow(Player player)
    {
        if (player.heroes.Any(hero => hero.leagueEnds.Count > 0)) player.Do(Calls.Leagues.TakeForSeasonEnd, new SeasonHeroRewardTO());
        if (player.person.contestEnds.Count == 0) return;
        var ends = player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)ProfileRequestMask.Challenges }).challenges!.raceResults!;
        foreach (var end in ends)
            player.Take(end.drops![0].slots!, Calls.Events.TakeRestOfSeason, new TakeChallengeAllCargoTO { challengeId = (int)end.challengeId });
    }
}
