using KX.Content;
using Stage.Windows;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Road;

/// <summary>The reward road of the event with this id.</summary>
public sealed class EventRoad(int number) : IRewardRoad
{
    public PictureId sign => CurrentEvent.Find(number)?.picture ?? default;

    public LocalizationKey title => CurrentEvent.Find(number)?.title ?? default;

    public RewardStep? FindNext(int points) => CurrentEvent.Find(number)?.road.FindNext(points);

    /// <summary>Takes the reward together with all other available ones.</summary>
    public void Take(WindowComponent source, RewardStep step, Action<bool> callback) => TakeAll(source, callback);

    public void TakeAll(WindowComponent source, Action<bool>? callback = null) => new Claim<TakeChallengeStepCargoResponseTO>(source)
    {
        request = answer => NetworkManager.TakeChallengeAll(number, answer),
        drops = data => data.drops,
    }.Start(callback);
}
