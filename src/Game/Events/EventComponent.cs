using Stage.Windows;

namespace VL2.Events;

/// <summary>The content of a page in the event window.</summary>
public abstract class EventComponent : WindowComponent
{
    /// <summary>Shows the current state of the event. Called again after each change of the event while the page is selected.</summary>
    public abstract void SetInfo(CurrentEvent current);

    /// <summary>
    /// Whether an animation is running that the player wants to see. Meanwhile the window stays open, even if the event disappears.
    /// </summary>
    public virtual bool isBusy => false;
}
