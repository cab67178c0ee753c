using Stage.Windows;

namespace VL2.Notifications;

/// <summary>
/// A notice: something that the player hears at once, in a small window that asks for no attention. What stands there is up to its kind.
/// </summary>
public abstract class NotificationBase
{
    /// <summary>Lines of the longest notice. Whatever a server writes, it never lies over half of the menu.</summary>
    protected internal const int MostLines = 10;

    /// <summary>Seconds to read the notice, after which it goes by itself; 0 if it has come too late.</summary>
    public virtual float timeToRead => 4;

    public virtual float width => 340;

    /// <summary>Whether the notice can wait until the player has a moment.</summary>
    public virtual bool isTrifle => false;

    /// <summary>Whether the notice isn't true any more, or was answered.</summary>
    public bool isOver { get; internal set; }

    /// <param name="isInBattle">Whether the player is in a battle, where nothing on the notice can be pressed.</param>
    public abstract WindowComponent CreateView(bool isInBattle);

    /// <summary>Called when the player sees the notice.</summary>
    public virtual void OnShown() { }

    /// <summary>Called when the player has sent the notice away with a press, and perhaps wants to know more.</summary>
    public virtual void OnPressed() { }
}
