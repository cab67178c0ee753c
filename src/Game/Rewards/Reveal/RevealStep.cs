using KX;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>
/// One moment of the reveal. What is seen depends only on the seconds since it began, so whoever is in a hurry sees its end at once.
/// </summary>
internal abstract class RevealStep : WindowComponent
{
    private readonly PriorityQueue<Action, float> moments = new();
    private GainLessonsComponent? noteBelow;

    /// <summary>How many of the things that were won this step shows.</summary>
    public virtual int thingCount => 1;

    /// <summary>The colour in which the room shines, from a moment before there is anything to see.</summary>
    public virtual Color shine => ShineColors.plain;

    /// <summary>The place from which the room shines.</summary>
    public virtual Vector2 focus => new(size.x / 2, size.y * 0.42f);

    /// <summary>The text of the button that leads on.</summary>
    public virtual LocalizationKey action => "Reveal|Next";

    /// <summary>The text of that button if this is the last step.</summary>
    public virtual LocalizationKey lastAction => "Reveal|Take";

    /// <summary>Whether the step waits for a press.</summary>
    public virtual bool isWaiting => isThere;

    /// <summary>Whether the step is over by itself, and makes room for the next one.</summary>
    public virtual bool isOver => false;

    /// <summary>Whether the player has seen the whole step.</summary>
    public bool isThere => time >= length && moments.Count == 0;

    /// <summary>Room at the edges, which keeps everything above the buttons.</summary>
    protected static Sides roomForButtons { get; }
        = new(Theme.screenMargin, Theme.screenMargin, Theme.screenMargin, Theme.screenMargin + Theme.buttonHeight + Theme.gap);

    /// <summary>Seconds since the step began.</summary>
    protected float time { get; private set; }

    /// <summary>Seconds until everything is there.</summary>
    protected abstract float length { get; }

    /// <summary>Shows at once what is still coming.</summary>
    public virtual void Finish() => time = MathF.Max(time, length);

    /// <summary>Answers a press of somebody who wants to go on: shows at once what is still coming, or else makes room.</summary>
    /// <returns>Whether the next step may begin.</returns>
    public virtual bool LeadOn()
    {
        var wasThere = isWaiting;
        Finish();
        return wasThere;
    }

    /// <summary>Lets something happen after some seconds, or at once when nobody wants to wait for it.</summary>
    protected void At(float seconds, Action happen) => moments.Enqueue(happen, seconds);

    /// <summary>
    /// Says what things are good for that the player gets for the first time. The note takes its room when the step begins, since only then it is
    /// known what the steps before have told.
    /// </summary>
    /// <param name="seconds">When it can be read.</param>
    protected void Explain(WindowObject place, IEnumerable<DropEntry> entries, float seconds) => At(0, () =>
    {
        var note = place.AddPart(new GainLessonsComponent([.. entries.Select(entry => entry.resource)]).Align(Align.Center));
        if (!note.active) return;
        if (place == this) noteBelow = note;
        At(seconds, note.Appear);
    });

    /// <summary>In low windows the things need the room of the note below them. What it doesn't say there stays new.</summary>
    protected override void ArrangeParts()
    {
        noteBelow?.active = !WindowSystem.isLow;
        base.ArrangeParts();
    }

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

/// <summary>The colours in which things shine before they are seen: players who have opened a few chests know what is coming.</summary>
internal static class ShineColors
{
    private static readonly Color soul = Color.Parse("#56c8bd"), newCard = Color.Parse("#b377ff"), hero = Color.Parse("#ffd257");

    /// <summary>The colour of things for which nobody holds their breath.</summary>
    public static Color plain { get; } = Color.Parse("#7a4f6d");

    public static Color Of(DropEntry entry) => entry.kind switch
    {
        GiftType.Soul => soul,
        GiftType.Card => entry.isNew ? newCard : CardComponent.GetColor(entry.card!.rarity),
        _ => entry.gear is { } gear ? GearPictureComponent.GetColor(gear.rarity) : entry.isPlain ? plain : hero,
    };
}
