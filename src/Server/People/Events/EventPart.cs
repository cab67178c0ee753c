using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>One part of an event, such as its wheel, with the player's progress in it.</summary>
internal abstract class EventPart
{
    private static readonly Type[] all = [.. typeof(EventPart).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(EventPart))).OrderBy(type => type.Name)];

    protected CallContext context { get; private set; } = null!;
    protected EventOccurrence occurrence { get; private set; } = null!;

    /// <summary>The phase of the event today.</summary>
    protected ChallengePhase phase => occurrence.GetPhase(context.person.today.number);

    /// <summary>The day on which the next phase begins.</summary>
    public int nextDay => occurrence.GetNextDay(context.person.today.number);

    /// <summary>The player's progress in the event, for reading only. If there is none yet, the result is empty and isn't stored.</summary>
    protected EventProgress seen => context.person.ReadProgress(occurrence);

    /// <summary>The player's progress in the event, for changes.</summary>
    protected EventProgress progress => context.person.GetProgress(occurrence);

    /// <summary>Whether the event has this part.</summary>
    protected abstract bool isPresent { get; }

    /// <summary>Whether this part has rewards that the player can still reach with more points of the event.</summary>
    public virtual bool needsPoints => false;

    /// <summary>How many points of the event the player still needs to win a hero here; null if that isn't possible.</summary>
    public virtual int? CountPointsTo(int hero) => null;

    /// <summary>The parts that an event has.</summary>
    public static EventPart[] Of(CallContext context, EventOccurrence occurrence)
        => [.. all.Select(type => Open(type, context, occurrence)).Where(part => part.isPresent)];

    /// <summary>Describes this part and the player's progress in it to the client.</summary>
    public abstract void Show(ChallengeItemTO record);

    /// <summary>Adds what is sent with the profile, such as the points on a road and the standings of a race.</summary>
    public virtual void Show(ChallengesTO.ChallengeTO record) { }

    /// <summary>
    /// Called after each battle of the event that counts as a victory or a defeat for the player, before its rewards are given. Some of these battles
    /// bring no rewards.
    /// </summary>
    public virtual void OnBattle(HistoryItem match, HistoryItem.Player ownResult, bool isFought) { }

    /// <summary>Called for each match that brings rewards and began while the event was running.</summary>
    /// <returns>The event points that the match brings through this part.</returns>
    public virtual int Count(EventMatch match) => 0;

    /// <summary>Called with the total points that the match brings through all parts, before the player gets them.</summary>
    public virtual void OnMatchPoints(EventMatch match, int points) { }

    /// <summary>
    /// Called for a match that began after the end of the event, before the match is added to the player's statistics. Parts that use these
    /// statistics can then leave the match out.
    /// </summary>
    public virtual void OnLateMatch() { }

    /// <summary>
    /// Called once, after the last day on which rewards can be taken. It must give the player all rewards that they haven't taken, and gold for
    /// things that they can't use any more.
    /// </summary>
    /// <param name="eventEnd">The message that tells the player of the end.</param>
    public abstract void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd);

    private static EventPart Open(Type type, CallContext context, EventOccurrence occurrence)
    {
        var part = (EventPart)Activator.CreateInstance(type)!;
        (part.context, part.occurrence) = (context, occurrence);
        return part;
    }
}

/// <summary>A part of an event with its rules. To add another part, derive a class from this one: it is found by reflection.</summary>
/// <param name="find">Returns the rules of this part from an event; null if the event doesn't have this part.</param>
internal abstract class EventPart<TRules>(Func<Event, TRules?> find) : EventPart where TRules : class
{
    protected TRules rules => field ??= find(occurrence.rules)!;

    protected sealed override bool isPresent => find(occurrence.rules) != null;
}
