using Stage.Windows;

namespace VL2.Notifications;

/// <summary>Something that the player hears at once, in a small window that asks for no attention. What stands there is up to its kind.</summary>
public abstract class NotificationBase
{
    /// <summary>Seconds to read it. Then it goes by itself. 0 if it has come too late.</summary>
    public virtual float timeToRead => 4;

    public virtual float width => 340;

    /// <summary>It can wait until the player has a moment.</summary>
    public virtual bool isTrifle => false;

    /// <summary>It isn't true any more, or was answered.</summary>
    public bool isOver { get; internal set; }

    /// <param name="isInBattle">Then nothing on it can be pressed.</param>
    public abstract WindowComponent CreateView(bool isInBattle);

    /// <summary>The player sees it.</summary>
    public virtual void OnShown() { }

    /// <summary>The player has sent it away with a press, and perhaps wants to know more.</summary>
    public virtual void OnPressed() { }
}
