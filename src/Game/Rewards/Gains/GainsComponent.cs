using KX.Engine;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>
/// Counts up what was won, one thing soon after the other, each with a higher note. Below it stands what one of them is good for, if that is new.
/// </summary>
internal sealed class GainsComponent : WindowComponent
{
    /// <summary>Seconds in which the player sees who has won, and seconds between two things.</summary>
    private const float FirstPause = 0.2f, Pause = 0.28f;

    /// <summary>Seconds in which the last thing comes to rest.</summary>
    private const float LongestGain = 1.8f;
    private const int Notes = 6;

    private readonly Group things = new();
    private readonly Queue<WindowComponent> waiting = [];
    private GainLessonComponent? explanation;
    private float toNext = FirstPause;
    private int counted;

    /// <param name="order">How the things stand; in rows if there is room, else in a single one, if nothing else is said.</param>
    public GainsComponent(ILayout? order = null)
    {
        layout = LineLayout.Column(Theme.smallGap);
        things.layout = order ?? (GainComponent.isRoomy ? new FlowLayout(Theme.gap) : LineLayout.Row(Theme.gap, Align.Center));
        Add(things);
    }

    /// <summary>Whether there is still something to watch.</summary>
    public bool isCounting => waiting.Count > 0 || toNext > -LongestGain;

    /// <summary>Adds a thing to be counted up. Its room is kept from now on, so that nothing moves when its turn comes.</summary>
    /// <param name="isExplained">Whether there is room to say what it is good for.</param>
    public void AddGain<T>(T part, bool isExplained = true) where T : WindowComponent, ICountedUp
    {
        things.AddPart<WindowComponent>(part).alpha = 0;
        waiting.Enqueue(part);
        if (isExplained) Explain(part.lesson);
    }

    /// <summary>Says what something is good for, if it is new. One thing is explained, and the next one when it is won again.</summary>
    public void Explain(GainLesson? lesson)
    {
        if (explanation == null && lesson is { isNew: true }) explanation = AddPart(new GainLessonComponent(lesson) { alpha = 0 });
    }

    /// <summary>Shows everything at once, for players who have no time to watch.</summary>
    public void CountAtOnce()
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
        FindUp<ScrollComponent>()?.Center(next); // where the window is too small for all
        next.motion.Appear();
        Show(next, isCounting: true);
    }

    private static void Show(WindowComponent part, bool isCounting)
    {
        part.alpha = 1;
        ((ICountedUp)part).CountUp(isCounting);
    }
}

/// <summary>A part that shows something that was won.</summary>
internal interface ICountedUp
{
    /// <param name="isCounting">
    /// Whether the number counts up. Otherwise it is there at once, even if it is being counted: the player has no time for it.
    /// </param>
    void CountUp(bool isCounting);

    /// <summary>What to say of the thing to somebody who has never won any; null for what explains itself.</summary>
    GainLesson? lesson => null;
}

/// <summary>What there is to say of something that the player has won for the first time.</summary>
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
