using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Events.Contests;

/// <summary>
/// Tells players at home how races and days of tournaments have ended, one after the other, and hands them the prizes. These wait at the server
/// until then.
/// </summary>
public sealed class ContestEndManager() : FollowingManager<ContestEndManager>(CallbackEventType.ChallengesChanged)
{
    private bool isWaiting;

    private ChallengesTO.ChallengeRaceResult? ended => profile.challenges.data.raceResults?.FirstOrDefault();

    protected override void Refresh()
    {
        if (isWaiting || ended == null) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, Show);
    }

    private void Show()
    {
        if (ended is { } end) WindowSystem.Show<ContestEndScreen>(screen => screen.OnParametersPass(end), _ => Take((int)end.challengeId));
        else isWaiting = false; // they have seen it on another machine
    }

    private void Take(int number) => new Claim<TakeChallengeStepCargoResponseTO>(source: null)
    {
        request = answer => NetworkManager.GetPreviousSeasonReward(number, answer),
        drops = data => data.drops,
    }.Start(hasWorked =>
    {
        isWaiting = false;
        if (hasWorked) Refresh();
    });
}
