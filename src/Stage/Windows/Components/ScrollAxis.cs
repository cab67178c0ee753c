using Stage.Animation;

namespace Stage.Windows.Components;

/// <summary>One axis of a scroll view: follows the finger, keeps gliding after a flick, and springs back when pulled past its end.</summary>
internal struct ScrollAxis
{
    private const float Friction = 4;
    private const float SlowestGlide = 20;

    /// <summary>
    /// Content that is longer than the view by at most this much doesn't scroll, because the difference comes from rounding errors.
    /// </summary>
    public const float Rounding = 0.5f;

    private Spring spring;
    private float speed;
    private bool isHeld;

    /// <summary>The length of the visible part; <see cref="content"/> is the length of everything.</summary>
    public float view;
    public float content;

    /// <summary>The length of the content before the visible part.</summary>
    public readonly float offset => spring.value;

    /// <summary>The largest offset; 0 if all of the content is visible.</summary>
    public readonly float longest => content - view > Rounding ? content - view : 0;

    public readonly bool isMoving => !spring.isResting || speed != 0;

    public void Hold() => (isHeld, speed, spring.velocity, spring.target) = (true, 0, 0, spring.value);

    /// <summary>Moves the content with the finger, but only half as far past the ends.</summary>
    public void Drag(float distance, float seconds)
    {
        var isPastEnd = offset < 0 || offset > longest;
        spring.value += isPastEnd ? distance / 2 : distance;
        spring.target = spring.value;
        if (seconds > 0) speed = speed * 0.4f + distance / seconds * 0.6f;
    }

    public void Release() => isHeld = false;

    public void MoveTo(float offset)
    {
        speed = 0;
        spring.target = Math.Clamp(offset, 0, longest);
    }

    /// <summary>Moves the position without interrupting a movement.</summary>
    public void Shift(float distance)
    {
        spring.value += distance;
        spring.target += distance;
    }

    public void JumpTo(float offset)
    {
        MoveTo(offset);
        Finish();
    }

    /// <summary>Ends a movement at its target.</summary>
    public void Finish() => spring.Finish();

    /// <summary>Scrolls smoothly by this distance. Quick turns of the wheel add up.</summary>
    public void Push(float distance) => MoveTo(spring.target + distance);

    public void Step(float seconds)
    {
        if (isHeld) return;
        if (speed != 0)
        {
            spring.value += speed * seconds;
            spring.target = spring.value;
            speed *= MathF.Exp(-Friction * seconds);
            if (MathF.Abs(speed) < SlowestGlide || offset < 0 || offset > longest) speed = 0;
        }
        if (speed == 0) spring.target = Math.Clamp(spring.target, 0, longest);
        spring.Step(seconds, Theme.scrollStiffness, 1);
    }
}
