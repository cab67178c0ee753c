namespace VL2.UI;

/// <summary>A match is played or watched here. As long as it is open, nothing else disturbs the player.</summary>
public abstract class MatchScreen : Container
{
    /// <summary>False as soon as the player is told how it has ended.</summary>
    public abstract bool isGoingOn { get; }

    /// <summary>Others play here as well, and it counts: nobody wants to look at anything else.</summary>
    public virtual bool isInEarnest => false;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        PopupQueue.BeginMatch();
    }
}
