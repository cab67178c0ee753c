using KX.Engine;

namespace KX;

/// <summary>
/// Moves values over time, whatever the game's pace. An error in a listener reaches whoever runs the frame, and ends only that tween.
/// </summary>
public static class Tweener
{
    private static readonly List<Tween> tweens = [];

    /// <summary>All that moves now.</summary>
    public static int count => tweens.Count;

    /// <summary>Leads a value from start to end in so many seconds. It takes its first step in the next frame.</summary>
    /// <param name="target">Whom the value is for, and by whom the tween is found again.</param>
    public static Tween addTween(object target, float duration, float start, float end)
    {
        var tween = new Tween(target, duration, start, end);
        tweens.Add(tween);
        return tween;
    }

    /// <summary>Ends all that moves for the target, where it is.</summary>
    public static void removeTweens(object target)
    {
        foreach (var tween in tweens)
            if (tween.target == target) tween.Stop();
    }

    public static void ClearAll()
    {
        foreach (var tween in tweens) tween.Stop();
    }

    /// <summary>Once for each frame.</summary>
    public static void Update()
    {
        var count = tweens.Count; // those that listeners add wait for the next frame
        for (var i = 0; i < count; i++) Step(tweens[i]);
        tweens.RemoveAll(tween => tween.hasEnded);
    }

    /// <summary>A tween that goes wrong would do so again in each frame, and all those behind it would stand still.</summary>
    private static void Step(Tween tween)
    {
        try
        {
            tween.Step(Frame.UnscaledDeltaTime);
        }
        catch
        {
            tween.Stop();
            throw;
        }
    }
}
