using KX.Content;

namespace VL2.Events;

/// <summary>
/// A page of the window of events: its road, a wheel, a race. Each part that events can have tells of it by a class of its own, which is found by
/// this base, and the window has a tab for each page that suits the event.
/// </summary>
/// <param name="order">The page's place from left to right. The road has the 0.</param>
public abstract class EventPage(int order, LocalizationKey title, PictureId icon)
{
    public static readonly EventPage[] all = [.. typeof(EventPage).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(EventPage))).Select(type => (EventPage)Activator.CreateInstance(type)!)
        .OrderBy(page => page.order)];

    public LocalizationKey title { get; } = title;
    public PictureId icon { get; } = icon;

    private int order { get; } = order;

    /// <summary>Whether the event's rewards lie here, and not what there is to do for them.</summary>
    public virtual bool holdsRewards => false;

    /// <summary>Whether there is anything to see here, in this phase of the event.</summary>
    public abstract bool Suits(CurrentEvent current);

    /// <summary>Makes what the page shows, when the player opens it for the first time.</summary>
    public abstract EventComponent Open();

    /// <summary>How many things the player can take here. The button at home counts them.</summary>
    public virtual int CountReady(CurrentEvent current) => 0;

    /// <summary>Whether something lies here at which the player has never looked. The page's tab says so.</summary>
    public virtual bool HasNews(CurrentEvent current) => false;

    /// <summary>Notes that the player looks at the page.</summary>
    public virtual void SetSeen(CurrentEvent current) { }
}
