using KX.Content;

namespace VL2.Events;

/// <summary>
/// A page of the event window, such as the reward road, a wheel or a race. All subclasses are found by reflection, and appear in the events for which
/// <see cref="HasContent"/> returns true.
/// </summary>
/// <param name="order">The tabs are sorted by this number, from left to right.</param>
public abstract class EventPage(int order, LocalizationKey title, PictureId icon)
{
    public static readonly EventPage[] all = [.. typeof(EventPage).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(EventPage))).Select(type => (EventPage)Activator.CreateInstance(type)!)
        .OrderBy(page => page.order)];

    public LocalizationKey title { get; } = title;
    public PictureId icon { get; } = icon;

    private int order { get; } = order;

    /// <summary>Whether this is the page with the event's reward road or reward graph.</summary>
    public virtual bool holdsRewards => false;

    /// <summary>Whether the page has any content for the event in its current phase.</summary>
    public abstract bool HasContent(CurrentEvent current);

    /// <summary>Creates the content of the page.</summary>
    public abstract EventComponent Open();

    /// <summary>The number of rewards, turns or goods that the player can get on this page now. The tab shows this number.</summary>
    public virtual int CountReady(CurrentEvent current) => 0;

    /// <summary>Whether the page contains something that the player hasn't seen yet. The tab then shows a special icon.</summary>
    public virtual bool HasNews(CurrentEvent current) => false;

    /// <summary>Marks the page as seen.</summary>
    public virtual void SetSeen(CurrentEvent current) { }
}
