namespace VL2.UI;

/// <summary>A screen on which a match is played or watched. As long as it is open, nothing else disturbs the player.</summary>
public abstract class MatchScreen : Container
{
    /// <summary>Whether the match goes on. It doesn't any more as soon as the player is told how it has ended.</summary>
    public abstract bool isGoingOn { get; }

    /// <summary>Whether others play here as well, and it counts: then nobody wants to look at anything else.</summary>
    public virtual bool isInEarnest => false;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        PopupQueue.BeginMatch();
    }
}
