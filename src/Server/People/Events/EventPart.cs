using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>What somebody does and has in one part of an event, such as its wheel.</summary>
internal abstract class EventPart
{
    private static readonly Type[] all = [.. typeof(EventPart).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(EventPart))).OrderBy(type => type.Name)];

    protected Turn turn { get; private set; } = null!;
    protected EventDays days { get; private set; } = null!;

    /// <summary>How far the event is today.</summary>
    protected ChallengePhase phase => days.GetPhase(turn.person.today.number);

    /// <summary>The day on which the next phase begins.</summary>
    public int nextDay => days.GetNextDay(turn.person.today.number);

    /// <summary>What the person has in the event, for those who only look: it changes nothing in their document.</summary>
    protected EventProgress seen => turn.person.ReadProgress(days);

    /// <summary>What the person has in the event, for those who change it.</summary>
    protected EventProgress progress => turn.person.GetProgress(days);

    /// <summary>Whether the event has this part.</summary>
    protected abstract bool isThere { get; }

    /// <summary>Whether more points of the event still lead to something here.</summary>
    public virtual bool needsPoints => false;

    /// <summary>How many points of the event are still missing for a hero whom people win here; null if nobody can win them.</summary>
    public virtual int? CountPointsTo(int hero) => null;

    /// <summary>The parts that an event has.</summary>
    public static EventPart[] Of(Turn turn, EventDays days) => [.. all.Select(type => Open(type, turn, days)).Where(part => part.isThere)];

    /// <summary>Tells the game what it is, and what the person has there.</summary>
    public abstract void Show(ChallengeItemTO record);

    /// <summary>Tells the game what comes with the profile, where roads and races are.</summary>
    public virtual void Show(ChallengesTO.ChallengeTO record) { }

    /// <summary>
    /// The person has won or lost a battle of the event, also by leaving it. What it brings comes after this, and only if they have fought.
    /// </summary>
    public virtual void Note(HistoryItem match, HistoryItem.Player own, bool isFought) { }

    /// <summary>A match has counted that began while the event was going on.</summary>
    /// <returns>The points of the event that it brings here.</returns>
    public virtual int Count(EventMatch match) => 0;

    /// <summary>Hears how many points all parts have brought together. The person doesn't have them yet.</summary>
    public virtual void Gather(EventMatch match, int points) { }

    /// <summary>A match has counted that began later. Whoever goes by the counts of all matches leaves it out.</summary>
    public virtual void CountLate() { }

    /// <summary>
    /// The event is gone for good, and nobody may lose anything: what waits here is given, and what can't be used any more becomes gold.
    /// </summary>
    /// <param name="word">Tells the person of the end.</param>
    public abstract void End(Loot loot, DropItemResponseTO.EventEndTO word);

    private static EventPart Open(Type type, Turn turn, EventDays days)
    {
        var part = (EventPart)Activator.CreateInstance(type)!;
        (part.turn, part.days) = (turn, days);
        return part;
    }
}

/// <summary>To add another part, derive a class from this one: it is found by itself.</summary>
/// <param name="find">The field of events that has its rules.</param>
internal abstract class EventPart<TRules>(Func<Event, TRules?> find) : EventPart where TRules : class
{
    protected TRules rules => field ??= find(days.rules)!;

    protected sealed override bool isThere => find(days.rules) != null;
}
