using KX.Engine;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>
/// One moment of the reveal. How it looks depends only on the seconds since it began, so whoever is in a hurry sees its end at once.
/// </summary>
internal abstract class RevealStep : WindowComponent
{
    /// <summary>Seconds until everything of it is there.</summary>
    protected abstract float length { get; }

    /// <summary>How many of the things it shows.</summary>
    public virtual int thingCount => 1;

    /// <summary>Makes room for the next step by itself.</summary>
    public virtual bool isOver => false;

    protected float time { get; set; }

    protected bool isThere => time >= length;

    /// <summary>Somebody wants to go on: what is still coming is there at once, and what is there makes room.</summary>
    /// <returns>Whether the next step may begin.</returns>
    public virtual bool LeadOn()
    {
        if (isThere) return true;
        time = length;
        return false;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += Frame.UnscaledDeltaTime;
    }
}
