using KX.Engine;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>
/// Counts up rewards one after the other. Below them is room for one note: a lesson that explains a reward that is new to the player, or otherwise a
/// remark.
/// </summary>
internal sealed class GainsComponent : WindowComponent
{
    /// <summary>Seconds before the first reward, and between two rewards.</summary>
    private const float FirstPause = 0.2f, Pause = 0.28f;

    /// <summary>Seconds from the end of the last pause until all animations have ended.</summary>
    private const float LongestGain = 1.8f;
    private const int Notes = 6;

    private readonly Group things = new();
    private readonly Queue<WindowComponent> waiting = [];
    private GainNoteComponent? note;
    private float toNext = FirstPause;
    private int counted;

    /// <param name="order">The layout of the rewards; null for a row, which wraps if the screen has room for several rows.</param>
    public GainsComponent(ILayout? order = null)
    {
        layout = LineLayout.Column(Theme.smallGap);
        things.layout = order ?? (GainComponent.isRoomy ? new FlowLayout(Theme.gap) : LineLayout.Row(Theme.gap, Align.Center));
        Add(things);
    }

    /// <summary>Whether the animation is still running.</summary>
    public bool isCounting => waiting.Count > 0 || toNext > -LongestGain;

    /// <summary>Adds a reward to be counted up. Its room is reserved immediately, so that nothing moves later.</summary>
    /// <param name="isExplained">Whether there is room for the lesson of the reward.</param>
    public void AddGain<T>(T part, bool isExplained = true) where T : WindowComponent, ICountedUp
    {
        things.AddPart<WindowComponent>(part).alpha = 0;
        waiting.Enqueue(part);
        if (isExplained) Explain(part.lesson);
    }

    /// <summary>Explains a reward if it is new to the player and no other reward is explained yet. The lesson replaces a remark.</summary>
    public void Explain(GainLesson? lesson)
    {
        if (note is GainLessonComponent || lesson is not { isNew: true }) return;
        if (note != null) RemovePart(note);
        note = AddPart(new GainLessonComponent(lesson) { alpha = 0 });
    }

    /// <summary>Shows a remark below the rewards if no reward is explained there.</summary>
    public void Remark(GainNoteComponent remark)
    {
        if (note != null) return;
        remark.alpha = 0;
        note = AddPart(remark);
    }

    /// <summary>Shows all rewards immediately, for players who don't want to wait.</summary>
    public void FinishCounting()
    {
        waiting.Clear();
        foreach (var part in things.Children.OfType<WindowComponent>()) Show(part, isCounting: false);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window?.state != WindowState.Shown) return;
        toNext -= Frame.UnscaledDeltaTime;
        if (toNext > 0) return;
        if (waiting.Count == 0)
        {
            if (note is { alpha: 0 }) note.Appear();
            return;
        }
        toNext = Pause;
        Sound.Play($"gain/{counted++ % Notes + 1}");
        var next = waiting.Dequeue();
        FindInParents<ScrollComponent>()?.Center(next); // in case the window is too small for all rewards
        next.motion.Appear();
        Show(next, isCounting: true);
    }

    private static void Show(WindowComponent part, bool isCounting)
    {
        part.alpha = 1;
        ((ICountedUp)part).CountUp(isCounting);
    }
}

/// <summary>A component that can count up what the player has gained.</summary>
internal interface ICountedUp
{
    /// <param name="isCounting">Whether the number counts up. Otherwise its final value is shown immediately, even if it is counting already.</param>
    void CountUp(bool isCounting);

    /// <summary>The lesson that explains the reward; null if there is none.</summary>
    GainLesson? lesson => null;
}
