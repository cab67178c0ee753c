using Stage.Windows;

namespace VL2.Events;

/// <summary>What a page of the window of events shows.</summary>
public abstract class EventComponent : WindowComponent
{
    /// <summary>Shows the event as it is now. The window calls it whenever that has changed, so nothing has to be looked up or kept here.</summary>
    public abstract void SetInfo(CurrentEvent current);

    /// <summary>
    /// Whether something goes on that the player wants to see to its end. The window stays open until then, even if the event goes.
    /// </summary>
    public virtual bool isBusy => false;
}
