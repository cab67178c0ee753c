using Stage.Input;

namespace VL2.Views;

/// <summary>
/// A wind that wakes now and then, as long as somebody is there. Between its gusts nothing moves, so that a menu at rest costs nothing.
/// </summary>
internal sealed class Breeze
{
    private const float Calm = 18, Gust = 5;

    /// <summary>The landscape is a picture book: it moves in steps, which also spares most frames.</summary>
    private const float Step = 1 / 16f;

    private float time = Calm - 1; // one sees early that it lives
    private float shownTime;

    /// <summary>How many gusts there were, with this one.</summary>
    public int count { get; private set; } = 1;

    public bool isBlowing => time >= Calm;

    /// <summary>The part of the gust that is over, from 0 to 1.</summary>
    public float progress => (time - Calm) / Gust;

    /// <summary>
    /// How far the wind has blown since the last step, in seconds of full wind; nothing while all is to keep still.
    /// </summary>
    public float Blow(float elapsed)
    {
        if (!isBlowing && LastDevice.isIdle) return 0;
        time += elapsed;
        if (!isBlowing) return 0;
        if (time > Calm + Gust)
        {
            (time, shownTime) = (0, 0);
            count++;
            return 0;
        }
        var passed = time - MathF.Max(shownTime, Calm);
        if (passed < Step) return 0;
        shownTime = time;
        var strength = MathF.Sin(progress * MathF.PI);
        return MathF.Min(passed, 2 * Step) * strength * strength;
    }
}
