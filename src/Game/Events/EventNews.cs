using Stage.Texts;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>
/// Says once of each event that it has begun, when the player has a moment. Newcomers have enough to look at, and find theirs by themselves.
/// </summary>
public sealed class EventNews() : FollowingManager<EventNews>(CallbackEventType.ChallengesChanged, CallbackEventType.BinDataChanged)
{
    protected override void Refresh()
    {
        foreach (var current in CurrentEvent.GetAll())
            if (current is { phase: ChallengePhase.Active, rules.forNewcomers: false }) Tell(current);
    }

    private void Tell(CurrentEvent current)
    {
        var key = $"Events.Told.{current.number}";
        if (profile.binDataRaw.Get(key) == current.progress.seasonId) return;
        profile.binDataRaw.Set(key, current.progress.seasonId);
        NotificationsManager.AddNew(new NotificationPicture(current.picture, "Event|Begun", current.title, TimeText.Write(current.secondsLeft))
        {
            more = () => CustomEventScreen.Open(current.number),
        });
    }
}
