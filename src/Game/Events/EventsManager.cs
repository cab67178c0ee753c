using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Events;

/// <summary>
/// Knows all events that the player can see. Whatever happens to them there changes the profile, and then the server is asked anew: after matches,
/// claims, purchases, and when a phase begins. <see cref="CallbackEventType.EventsChanged"/> says that something is different.
/// </summary>
public sealed class EventsManager() : FollowingManager<EventsManager>(CallbackEventType.ChallengesChanged)
{
    private ChallengeItemTO[] rules = [];
    private int questions;

    /// <summary>Those that run come first, then those that have just ended, and those to come.</summary>
    public static CurrentEvent[] GetAll() => instance.Combine();

    /// <summary>Those that are still worth a look. What ends first comes first, and before that the last rewards of an event that is over.</summary>
    public static CurrentEvent[] GetUrgent()
        => [.. GetAll().Where(current => current.phase != ChallengePhase.Finished || current.countReady > 0).OrderBy(current => current.phase != ChallengePhase.Finished)];

    /// <returns>The event of this number that runs, or else the one that has just ended, or that comes next. None if the player can't see any.</returns>
    public static CurrentEvent? Find(int number) => Array.Find(GetAll(), current => current.number == number);

    /// <param name="callback">Hears whether the server has told them.</param>
    public static void RequestData(Action<bool>? callback = null) => instance.Ask(callback);

    internal void SetData(ChallengeItemTO[] rules)
    {
        this.rules = rules;
        profile.RaiseCallback(CallbackEventType.EventsChanged);
    }

    protected override void Refresh()
    {
        profile.RaiseCallback(CallbackEventType.EventsChanged);
        if (Array.Exists(profile.challenges.items, IsEvent)) Ask();
    }

    private static bool IsEvent(ChallengesTO.ChallengeTO challenge) => challenge.id != ChallengesTO.BattlePass;

    /// <summary>Answers can overtake each other, and only that to the last question counts.</summary>
    private void Ask(Action<bool>? callback = null)
    {
        var question = ++questions;
        NetworkManager.GetChallengesData(answer =>
        {
            if (answer.data?.items is { } items && question == questions) SetData(items);
            callback?.Invoke(answer.data != null);
        });
    }

    private CurrentEvent[] Combine()
        => [.. from progress in profile.challenges.items
               where IsEvent(progress)
               join item in rules on (progress.id, progress.seasonId) equals (item.id, item.seasonId)
               let phase = (ChallengePhase)progress.phase
               orderby phase switch { ChallengePhase.Active => 0, ChallengePhase.Finished => 1, _ => 2 }, progress.sec
               select new CurrentEvent(item, progress)];
}
