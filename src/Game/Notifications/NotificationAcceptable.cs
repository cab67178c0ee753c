using KX.Content;

namespace VL2.Notifications;

/// <summary>A question that somebody asks the player, who says yes or no. Until then it stays open.</summary>
public abstract class NotificationAcceptable(NotificationSender sender, LocalizationKey body) : NotificationText(sender, body)
{
    public override float timeToRead => 8;

    public override float width => 380;

    /// <summary>Whether the player has seen the question, and does something else first.</summary>
    public bool isPutAside { get; internal set; }

    /// <summary>Seconds in which the question can still be answered; infinite if it waits for as long as it takes.</summary>
    public float lifetime { get; set; } = float.PositiveInfinity;

    /// <summary>Seconds in which the question could be answered at first.</summary>
    public float lifetimeMax { get; protected init; } = float.PositiveInfinity;

    /// <summary>Whether a yes leads the player away from where they are.</summary>
    public virtual bool leadsAway => false;

    public abstract void Accept();
    public abstract void Decline();
}
