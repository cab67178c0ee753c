using KX;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>One step of a reveal. The player can complete its animations early.</summary>
internal abstract class RevealStep : WindowComponent
{
    private readonly PriorityQueue<Action, float> moments = new();
    private GainLessonsComponent? noteBelow;

    /// <summary>The number of rewards that this step shows for the first time.</summary>
    public virtual int thingCount => 1;

    /// <summary>The colour of the background light, which appears shortly before the reward.</summary>
    public virtual Color shine => ShineColors.plain;

    /// <summary>The position of the background light.</summary>
    public virtual Vector2 focus => new(size.x / 2, size.y * 0.42f);

    /// <summary>The text of the next button.</summary>
    public virtual LocalizationKey action => "Reveal|Next";

    /// <summary>The text of the next button if this is the last step.</summary>
    public virtual LocalizationKey lastAction => "Reveal|Take";

    /// <summary>Whether the step waits for the player.</summary>
    public virtual bool isWaiting => isRevealed;

    /// <summary>Whether the step has ended by itself, and the next one can begin.</summary>
    public virtual bool isOver => false;

    /// <summary>Whether everything in the step is visible.</summary>
    public bool isRevealed => time >= length && moments.Count == 0;

    /// <summary>Margins that keep the content above the buttons.</summary>
    protected static Insets roomForButtons { get; }
        = new(Theme.screenMargin, Theme.screenMargin, Theme.screenMargin, Theme.screenMargin + Theme.buttonHeight + Theme.gap);

    /// <summary>Seconds since the step began.</summary>
    protected float time { get; private set; }

    /// <summary>Seconds until everything is visible.</summary>
    protected abstract float length { get; }

    /// <summary>Completes all animations immediately.</summary>
    public virtual void Finish() => time = MathF.Max(time, length);

    /// <summary>Handles a press by the player. Completes the animations if they are still running.</summary>
    /// <returns>Whether the next step may begin.</returns>
    public virtual bool HandlePress()
    {
        var wasThere = isWaiting;
        Finish();
        return wasThere;
    }

    /// <summary>Schedules an action for some seconds after the beginning of the step. It runs earlier if the player skips the animations.</summary>
    protected void At(float seconds, Action action) => moments.Enqueue(action, seconds);

    /// <summary>
    /// Adds a note that explains rewards that are new to the player. It is created only when the step begins, because earlier steps may already have
    /// explained some of them.
    /// </summary>
    /// <param name="seconds">Seconds from the beginning of the step until the note appears.</param>
    protected void Explain(WindowObject container, IEnumerable<DropEntry> entries, float seconds) => At(0, () =>
    {
        var note = container.AddPart(new GainLessonsComponent([.. entries.Select(entry => entry.resource)]).Align(Align.Center));
        if (!note.active) return;
        if (container == this) noteBelow = note;
        At(seconds, note.Appear);
    });

    /// <summary>Hides the note in low windows, where the rewards need the room.</summary>
    protected override void ArrangeParts()
    {
        noteBelow?.active = !WindowSystem.isScreenLow;
        base.ArrangeParts();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        while (moments.TryPeek(out var action, out var at) && at <= time)
        {
            moments.Dequeue();
            action();
        }
        time += Frame.UnscaledDeltaTime;
    }
}

/// <summary>The colours of the light that precedes a reward, which tell experienced players what is coming.</summary>
internal static class ShineColors
{
    private static readonly Color soul = Color.Parse("#56c8bd"), newCard = Color.Parse("#b377ff"), hero = Color.Parse("#ffd257");

    /// <summary>The colour for ordinary rewards.</summary>
    public static Color plain { get; } = Color.Parse("#7a4f6d");

    public static Color Of(DropEntry entry) => entry.kind switch
    {
        GiftType.Soul => soul,
        GiftType.Card => entry.isNew ? newCard : CardComponent.GetColor(entry.card!.rarity),
        _ => entry.gear is { } gear ? GearPictureComponent.GetColor(gear.rarity) : entry.isPlain ? plain : hero,
    };
}
