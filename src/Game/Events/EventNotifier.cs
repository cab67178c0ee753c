using KX.Content;
using Stage.Texts;
using VL2.Features;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Events;

/// <summary>
/// Notifies the player when an event begins, on its last day, and on the last day of the season. Events for new players are left out.
/// </summary>
public sealed class EventNotifier() : ProfileObserver<EventNotifier>(CallbackEventType.ChallengesChanged, CallbackEventType.BinDataChanged)
{
    private const double LastDay = 24 * 60 * 60;

    protected override void Refresh()
    {
        foreach (var current in CurrentEvent.GetAll())
            if (current is { phase: ChallengePhase.Active, rules.forNewcomers: false }) Notify(current);
        if (profile.challenges.GetBattlePass() is { } season && FeaturesManager.IsAvailable(FeatureId.Season)) NotifyEnd(season);
    }

    private void Notify(CurrentEvent current)
    {
        var (season, isLastDay) = (current.progress.seasonId, current.secondsLeft is > 0 and < LastDay);
        var hasBegun = MarkAnnounced($"Events.Told.{current.number}", season);
        var ends = isLastDay && MarkAnnounced($"Events.EndTold.{current.number}", season); // one notification covers both if the event is new
        if (hasBegun || ends)
            Notify(current.picture, hasBegun ? "Event|Begun" : "Event|EndsSoon", current.title, current.secondsLeft,
                () => CustomEventScreen.Open(current.number), hasBegun ? current.prize : default);
    }

    private void NotifyEnd(ChallengesTO.ChallengeTO season)
    {
        var (look, seconds) = (SeasonInfo.Get(season.seasonId), profile.challenges.GetSeconds(season));
        if (seconds is > 0 and < (long)LastDay && MarkAnnounced("Season.EndTold", season.seasonId))
            Notify(look.iconResource, "Event|EndsSoon", look.title, seconds, () => HomeScreen.current?.Open(HomeScreen.Season));
    }

    private static void Notify(PictureId picture, LocalizationKey text, LocalizationKey title, double secondsLeft, Action open,
        PictureId prize = default)
        => NotificationsManager.AddNew(new NotificationPicture(picture, text, title, TimeText.Write(secondsLeft))
        {
            more = open, prize = prize,
        });

    /// <summary>Returns true only the first time for each key and season.</summary>
    private bool MarkAnnounced(string key, int season)
    {
        if (profile.binDataRaw.Get(key) == season) return false;
        profile.binDataRaw.Set(key, season);
        return true;
    }
}
