using KX.Content;

namespace VL2.Notifications;

/// <summary>A question from another player, such as an invitation, which can be accepted or declined.</summary>
public abstract class NotificationAcceptable(SenderInfo sender, LocalizationKey body) : NotificationText(sender, body)
{
    public override float timeToRead => 8;

    public override float width => 380;

    /// <summary>Whether the player has seen the question without answering it.</summary>
    public bool isPostponed { get; internal set; }

    /// <summary>The remaining seconds to answer; infinite without a limit.</summary>
    public float lifetime { get; set; } = float.PositiveInfinity;

    /// <summary>The initial number of seconds to answer.</summary>
    public float lifetimeMax { get; protected init; } = float.PositiveInfinity;

    /// <summary>Whether accepting leaves the current screen.</summary>
    public virtual bool leavesScreen => false;

    public abstract void Accept();
    public abstract void Decline();
}
