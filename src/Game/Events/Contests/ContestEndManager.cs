using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Contests;

/// <summary>Announces the results of races, tournament days and whole tournaments, one after the other.</summary>
public sealed class ContestEndManager() : PrizesManager<ContestEndManager>(CallbackEventType.ChallengesChanged)
{
    protected override int endCount => profile.challenges.data.raceResults?.Length ?? 0;

    protected override void Announce(Action<bool> onEnd)
    {
        var end = profile.challenges.data.raceResults![0];
        WindowSystem.Show<ContestEndScreen>(screen => screen.OnParametersPass(end), _ => new Claim<TakeChallengeStepCargoResponseTO>(source: null)
        {
            request = callback => NetworkManager.GetPreviousSeasonReward((int)end.challengeId, callback),
            drops = data => data.drops,
        }.Start(onEnd));
    }
}
