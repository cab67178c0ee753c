using KX;
using KX.Content;
using Stage.Drawing;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Events;

/// <summary>
/// An event with the player's progress, as sent by the server. The object isn't updated, so components must look up the event again after
/// <see cref="CallbackEventType.ChallengesChanged"/>.
/// </summary>
public sealed record CurrentEvent(ChallengeItemTO rules, ChallengesTO.ChallengeTO progress)
{
    /// <summary>All events that the player can see: active ones first, then those that have ended, then future ones.</summary>
    public static CurrentEvent[] GetAll()
        => [.. from rules in SocialUtils.player.challenges.events
               join progress in SocialUtils.player.challenges.items on (rules.id, rules.seasonId) equals (progress.id, progress.seasonId)
               let current = new CurrentEvent(rules, progress)
               orderby current.phase switch { ChallengePhase.Active => 0, ChallengePhase.Finished => 1, _ => 2 }, progress.sec
               select current];

    /// <summary>
    /// The events in order of urgency: ended events with something left to take, then active events, then future ones. Events for new players come
    /// before other active events.
    /// </summary>
    public static CurrentEvent[] GetUrgent()
        => [.. from current in GetAll()
               let isOver = current.phase == ChallengePhase.Finished
               where !isOver || current.readyCount > 0
               orderby !isOver, !current.rules.forNewcomers
               select current];

    /// <returns>The event with this id; null if there is none. If the event is listed several times, the active occurrence is preferred.</returns>
    public static CurrentEvent? Find(int number) => Array.Find(GetAll(), current => current.number == number);

    public int number => rules.id;
    public LocalizationKey title => $"Event|{rules.name}";

    /// <summary>A short description of the event, or a closing text after its end.</summary>
    public LocalizationKey description => $"Event|{rules.name}{(phase == ChallengePhase.Finished ? "End" : "Idea")}";
    public PictureId picture => rules.picture;

    /// <summary>The look of the event's picture on buttons: grey until the event begins.</summary>
    public ColorMode colorMode => phase == ChallengePhase.Soon ? ColorMode.Grey : ColorMode.Normal;

    public Color color => Color.Parse(rules.color!);
    public ChallengePhase phase => (ChallengePhase)progress.phase;

    /// <summary>Whether the event is active and the player hasn't opened it yet.</summary>
    public bool isNew => phase == ChallengePhase.Active && ProfileChallenges.IsNewSeason(progress, SocialUtils.player.binDataRaw);

    /// <summary>The event's reward road; without steps if the event has no road.</summary>
    public PassRoad road => new(rules, progress.points, progress.hasPass, progress.freeTaken, progress.passTaken);

    /// <summary>The picture of the free reward at the end of the road; empty if there is none.</summary>
    public PictureId prize => road.steps.LastOrDefault()?.cargoFree is { } last ? GameResourcesManager.Get(last).GetIcon() : default;

    /// <summary>The price of each battle, in tokens of the event.</summary>
    public CostTO[] battlePrice
        => rules.battle is { tokens: > 0 and var tokens } ? [new() { eventTokens = new() { challengeId = number, count = tokens } }] : [];

    /// <summary>The additional points for each victory with the pass; 0 after the end of the event.</summary>
    public int morePointsWithPass => phase == ChallengePhase.Finished ? 0 : rules.bonusPointsOnWinPass;

    /// <summary>The additional tokens for each victory with the pass; 0 after the end of the event.</summary>
    public int moreTokensWithPass => phase == ChallengePhase.Finished ? 0 : rules.passBuyTokens;

    /// <summary>The number of rewards and other things that the player can take in the event.</summary>
    public int readyCount => EventPage.all.Where(page => page.HasContent(this)).Sum(page => page.CountReady(this));

    /// <summary>Seconds until the event begins, ends, or disappears.</summary>
    public double secondsLeft => SocialUtils.player.challenges.GetSeconds(progress);
}
