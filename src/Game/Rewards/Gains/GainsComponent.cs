using KX.Engine;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Counts up what was won, one thing soon after the other, each with a higher note.</summary>
internal sealed class GainsComponent : WindowComponent
{
    /// <summary>Seconds in which the player sees who has won, and seconds between two things.</summary>
    private const float FirstPause = 0.2f, Pause = 0.28f;

    /// <summary>Seconds in which the last thing comes to rest.</summary>
    private const float LongestGain = 1.8f;
    private const int Notes = 6;

    private readonly Queue<WindowComponent> waiting = [];
    private float toNext = FirstPause;
    private int counted;
    private bool isExplained;

    public GainsComponent()
        => layout = GainComponent.isRoomy ? new FlowLayout(Theme.gap) : LineLayout.Row(Theme.gap, Align.Center);

    /// <summary>Whether there is still something to watch.</summary>
    public bool isCounting => waiting.Count > 0 || toNext > -LongestGain;

    /// <summary>Adds a thing to be counted up. Its room is kept from now on, so that nothing moves when its turn comes.</summary>
    public void AddGain<T>(T part) where T : WindowComponent, ICountedUp
    {
        AddPart<WindowComponent>(part).alpha = 0;
        waiting.Enqueue(part);
    }

    /// <summary>Shows everything at once, for players who have no time to watch.</summary>
    public void CountAtOnce()
    {
        waiting.Clear();
        foreach (var part in Children.OfType<WindowComponent>()) Show(part, isCounting: false);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window?.state != WindowState.Shown) return;
        toNext -= Frame.UnscaledDeltaTime;
        if (toNext > 0) return;
        if (waiting.Count == 0)
        {
            if (!isExplained && Children.Count > 0) ExplainNew();
            return;
        }
        toNext = Pause;
        Sound.Play($"gain/{counted++ % Notes + 1}");
        var next = waiting.Dequeue();
        FindUp<ScrollComponent>()?.Center(next); // where the window is too small for all
        next.motion.Appear();
        Show(next, isCounting: true);
    }

    /// <summary>Explains one new thing. The next one is explained when it is won again.</summary>
    private void ExplainNew()
    {
        isExplained = true;
        if (Children.OfType<ICountedUp>().FirstOrDefault(part => part.lesson?.isNew == true)?.lesson is not { } lesson) return;
        lesson.Remember();
        Tips.Explain(this, new GainLessonComponent(lesson), TipPriority.Corner);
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
    private const float PictureSize = 40;

    public GainLessonComponent(GainLesson lesson)
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = lesson.picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new TextComponent().Grow().Align(Align.Center)).SetText(lesson.text);
    }
}
