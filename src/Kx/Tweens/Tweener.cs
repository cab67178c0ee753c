using KX.Engine;

namespace KX;

/// <summary>
/// Animates values over time, regardless of <see cref="Frame.TimeScale"/>. An exception in a listener reaches the frame loop, and ends only that
/// tween.
/// </summary>
public static class Tweener
{
    private static readonly List<Tween> tweens = [];

    /// <summary>The number of running tweens.</summary>
    public static int count => tweens.Count;

    /// <summary>Animates a value from start to end over a number of seconds.</summary>
    /// <param name="target">The owner of the value, by which the tween can be removed.</param>
    public static Tween addTween(object target, float duration, float start, float end)
    {
        var tween = new Tween(target, duration, start, end);
        tweens.Add(tween);
        return tween;
    }

    /// <summary>Stops all tweens of the target where they are.</summary>
    public static void removeTweens(object target)
    {
        foreach (var tween in tweens)
            if (tween.target == target) tween.Stop();
    }

    public static void ClearAll()
    {
        foreach (var tween in tweens) tween.Stop();
    }

    /// <summary>Called once per frame.</summary>
    public static void Update()
    {
        var count = tweens.Count; // tweens that listeners add wait for the next frame
        for (var i = 0; i < count; i++) Step(tweens[i]);
        tweens.RemoveAll(tween => tween.hasEnded);
    }

    /// <summary>Stops a tween that throws. Otherwise it would throw again in each frame, and block all tweens after it.</summary>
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
