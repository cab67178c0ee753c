using Stage.Windows;

namespace VL2.Notifications;

/// <summary>A notification in a small window that doesn't interrupt the player. Derived classes define the content.</summary>
public abstract class NotificationBase
{
    /// <summary>The maximum number of lines of text. A message from a server can be long.</summary>
    protected internal const int MaxLines = 10;

    /// <summary>Seconds that the player needs to read the notification; 0 if it is too late to show it.</summary>
    public virtual float timeToRead => 4;

    public virtual float width => 340;

    /// <summary>Whether the notification has a low priority, and can wait for a suitable moment.</summary>
    public virtual bool isLowPriority => false;

    /// <summary>Whether the notification is out of date or answered.</summary>
    public bool isOver { get; internal set; }

    /// <param name="isInBattle">Whether the player is in a battle, where notifications can't be pressed.</param>
    public abstract WindowComponent CreateView(bool isInBattle);

    /// <summary>Called when the notification is shown.</summary>
    public virtual void OnShown() { }

    /// <summary>Called when the player has pressed the notification, for example to open the related page.</summary>
    public virtual void OnPressed() { }
}
