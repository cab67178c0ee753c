namespace VL2.UI;

/// <summary>A screen on which a match is played or watched.</summary>
public abstract class MatchScreen : Container
{
    /// <summary>Whether the match is running. False as soon as the result is shown.</summary>
    public abstract bool isRunning { get; }

    /// <summary>Whether a player at this machine takes part.</summary>
    public virtual bool isPlayed => true;

    /// <summary>Whether the match is played against other people and its result counts. Nothing may then distract the player.</summary>
    public virtual bool isCompetitive => false;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        PopupQueue.BeginMatch();
    }
}
