namespace VL2.UI;

/// <summary>A match is played or watched here. As long as it is open, nothing else disturbs the player.</summary>
public abstract class MatchScreen : Container
{
    /// <summary>False as soon as the player is told how it has ended.</summary>
    public abstract bool isGoingOn { get; }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        PopupQueue.BeginMatch();
    }
}
