using KX;
using KX.Content;
using Stage.Drawing;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Events;

/// <summary>
/// An event as the server has described it last: what it is, and how far the player is there. That comes with each answer that changes something, and
/// <see cref="CallbackEventType.ChallengesChanged"/> says so: whoever shows an event looks it up again then.
/// </summary>
public sealed record CurrentEvent(ChallengeItemTO rules, ChallengesTO.ChallengeTO progress)
{
    /// <summary>All events that the player can see: first those that run, then those that have just ended, and those to come.</summary>
    public static CurrentEvent[] GetAll()
        => [.. from rules in SocialUtils.player.challenges.events
               join progress in SocialUtils.player.challenges.items on (rules.id, rules.seasonId) equals (progress.id, progress.seasonId)
               let current = new CurrentEvent(rules, progress)
               orderby current.phase switch { ChallengePhase.Active => 0, ChallengePhase.Finished => 1, _ => 2 }, progress.sec
               select current];

    /// <summary>
    /// The events that are still worth a look. What ends first comes first, and before that the last rewards of an event that is over. Newcomers go
    /// on seeing theirs, whatever begins meanwhile.
    /// </summary>
    public static CurrentEvent[] GetUrgent()
        => [.. from current in GetAll()
               let isOver = current.phase == ChallengePhase.Finished
               where !isOver || current.readyCount > 0
               orderby !isOver, !current.rules.forNewcomers
               select current];

    /// <returns>The event of this number that runs, or else has just ended, or comes next; null if the player can't see any.</returns>
    public static CurrentEvent? Find(int number) => Array.Find(GetAll(), current => current.number == number);

    public int number => rules.id;
    public LocalizationKey title => $"Event|{rules.name}";

    /// <summary>What is special about the event, in a sentence, and when it is over a last word.</summary>
    public LocalizationKey idea => $"Event|{rules.name}{(phase == ChallengePhase.Finished ? "End" : "Idea")}";
    public PictureId picture => rules.picture;

    /// <summary>How its picture looks on the way to it: grey until it begins.</summary>
    public Look look => phase == ChallengePhase.Soon ? Look.Grey : Look.Normal;

    public Color color => Color.Parse(rules.color!);
    public ChallengePhase phase => (ChallengePhase)progress.phase;

    /// <summary>Whether the event has begun, and the player hasn't looked at it yet.</summary>
    public bool isNew => phase == ChallengePhase.Active && ProfileChallenges.IsNewSeason(progress, SocialUtils.player.binDataRaw);

    /// <summary>The event's road, which has no steps if the event has none.</summary>
    public PassRoad road => new(rules, progress.points, progress.hasPass, progress.freeTaken, progress.passTaken);

    /// <summary>The picture of what lies for everybody at the end of the road; none if the event has no road.</summary>
    public PictureId prize => road.steps.LastOrDefault()?.cargoFree is { } last ? GameResourcesManager.Get(last).GetIcon() : default;

    /// <summary>What each battle of the event costs, in its tokens.</summary>
    public CostTO[] battlePrice
        => rules.battle is { tokens: > 0 and var tokens } ? [new() { eventTokens = new() { challengeId = number, count = tokens } }] : [];

    /// <summary>How many more points the pass adds to each victory: none after the end, when only the last rewards can still be had.</summary>
    public int morePointsWithPass => phase == ChallengePhase.Finished ? 0 : rules.bonusPointsOnWinPass;

    /// <inheritdoc cref="morePointsWithPass"/>
    public int moreTokensWithPass => phase == ChallengePhase.Finished ? 0 : rules.passBuyTokens;

    /// <summary>How many things the player can take in the event.</summary>
    public int readyCount => EventPage.all.Where(page => page.Suits(this)).Sum(page => page.CountReady(this));

    /// <summary>Seconds until the event begins, ends, or goes for good.</summary>
    public double secondsLeft => SocialUtils.player.challenges.GetSeconds(progress);
}
