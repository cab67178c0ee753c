using KX.Content;

namespace VL2.Notifications;

/// <summary>Somebody asks the player, who says yes or no. Until then it stays open.</summary>
public abstract class NotificationAcceptable(NotificationSender sender, LocalizationKey body) : NotificationText(sender, body)
{
    public override float timeToRead => 8;

    public override float width => 380;

    /// <summary>The player has seen it, and does something else first.</summary>
    public bool isPutAside { get; internal set; }

    /// <summary>Seconds in which it can be answered. Infinite if it waits for as long as it takes.</summary>
    public float lifetime { get; set; } = float.PositiveInfinity;

    /// <summary>All of them.</summary>
    public float lifetimeMax { get; protected init; } = float.PositiveInfinity;

    /// <summary>A yes leads the player away from where they are.</summary>
    public virtual bool leadsAway => false;

    public abstract void Accept();
    public abstract void Decline();
}
