using KX;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>
/// One moment of the reveal. What is seen depends only on the seconds since it began, so whoever is in a hurry sees its end at once.
/// </summary>
internal abstract class RevealStep : WindowComponent
{
    private readonly PriorityQueue<Action, float> moments = new();

    /// <summary>How many of the things it shows.</summary>
    public virtual int thingCount => 1;

    /// <summary>In this colour the room shines, from a moment before there is anything to see.</summary>
    public virtual Color shine => ShineColors.plain;

    /// <summary>From here the room shines.</summary>
    public virtual Vector2 focus => new(size.x / 2, size.y * 0.42f);

    /// <summary>What the button does, unless it ends the reveal.</summary>
    public virtual LocalizationKey action => "Reveal|Next";

    /// <summary>What it says at the end of the reveal.</summary>
    public virtual LocalizationKey lastAction => "Reveal|Take";

    /// <summary>Whether it waits for a press.</summary>
    public virtual bool isWaiting => isThere;

    /// <summary>Makes room for the next step by itself.</summary>
    public virtual bool isOver => false;

    /// <summary>Whether everything of it has been seen.</summary>
    public bool isThere => time >= length && moments.Count == 0;

    /// <summary>Everything stays above the buttons.</summary>
    protected static Sides roomForButtons { get; }
        = new(Theme.screenMargin, Theme.screenMargin, Theme.screenMargin, Theme.screenMargin + Theme.buttonHeight + Theme.gap);

    /// <summary>Seconds since it began.</summary>
    protected float time { get; private set; }

    /// <summary>Seconds until everything of it is there.</summary>
    protected abstract float length { get; }

    /// <summary>What is still coming is there at once.</summary>
    public void Finish() => time = MathF.Max(time, length);

    /// <summary>Somebody wants to go on: what is still coming is there at once, and what is there makes room.</summary>
    /// <returns>Whether the next step may begin.</returns>
    public virtual bool LeadOn()
    {
        var wasThere = isThere;
        Finish();
        return wasThere;
    }

    /// <summary>Something happens on the way, at the latest when nobody wants to wait for it.</summary>
    protected void At(float seconds, Action happen) => moments.Enqueue(happen, seconds);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        while (moments.TryPeek(out var happen, out var at) && at <= time)
        {
            moments.Dequeue();
            happen();
        }
        time += Frame.UnscaledDeltaTime;
    }
}
