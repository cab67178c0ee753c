using KX.Engine;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Counts up rewards one after the other. Below them, at most one lesson explains a reward that is new to the player.</summary>
internal sealed class GainsComponent : WindowComponent
{
    /// <summary>Seconds before the first reward, and between two rewards.</summary>
    private const float FirstPause = 0.2f, Pause = 0.28f;

    /// <summary>Seconds from the end of the last pause until all animations have ended.</summary>
    private const float LongestGain = 1.8f;
    private const int Notes = 6;

    private readonly Group things = new();
    private readonly Queue<WindowComponent> waiting = [];
    private GainLessonComponent? explanation;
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

    /// <summary>Explains a reward if it is new to the player and no other reward is explained yet.</summary>
    public void Explain(GainLesson? lesson)
    {
        if (explanation == null && lesson is { isNew: true }) explanation = AddPart(new GainLessonComponent(lesson) { alpha = 0 });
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
            if (explanation is { alpha: 0 }) explanation.Appear();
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

/// <summary>The lesson for a reward that is new to the player.</summary>
internal sealed class GainLessonComponent : WindowComponent
{
    private const float PictureSize = 34;

    private readonly GainLesson lesson;

    public GainLessonComponent(GainLesson lesson)
    {
        this.lesson = lesson;
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = lesson.picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new TextComponent { role = TextRole.Small, color = Theme.ink }.Align(Align.Center)).SetText(lesson.text);
        this.Align(Align.Center);
    }

    public void Appear()
    {
        lesson.Remember();
        alpha = 1;
        motion.Appear();
    }
}
