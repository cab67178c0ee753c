using Stage.Animation;

namespace Stage.Windows.Components;

/// <summary>One direction of a scroll view: it follows the finger, glides on when thrown, and springs back when pulled past its end.</summary>
internal struct ScrollAxis
{
    private const float Friction = 4;
    private const float SlowestGlide = 20;

    /// <summary>Parts that share a width can sum up to a little more than it. Nothing of that is hidden.</summary>
    public const float Rounding = 0.5f;

    private Spring spring;
    private float speed;
    private bool isHeld;

    /// <summary>Length of what can be seen, and of the whole content.</summary>
    public float view;
    public float content;

    /// <summary>How much of the content lies before what can be seen.</summary>
    public readonly float offset => spring.value;

    /// <summary>The offset at the end of the content; 0 when all of it can be seen.</summary>
    public readonly float longest => content - view > Rounding ? content - view : 0;

    public readonly bool isMoving => !spring.isResting || speed != 0;

    public void Hold() => (isHeld, speed, spring.velocity, spring.target) = (true, 0, 0, spring.value);

    /// <summary>Moves with the finger; past the ends it follows only half as far.</summary>
    public void Drag(float distance, float seconds)
    {
        var isPastEnd = offset < 0 || offset > longest;
        spring.value += isPastEnd ? distance / 2 : distance;
        spring.target = spring.value;
        if (seconds > 0) speed = speed * 0.4f + distance / seconds * 0.6f;
    }

    public void LetGo() => isHeld = false;

    public void MoveTo(float offset)
    {
        speed = 0;
        spring.target = Math.Clamp(offset, 0, longest);
    }

    /// <summary>Is so much further on, and goes on moving as before.</summary>
    public void Shift(float distance)
    {
        spring.value += distance;
        spring.target += distance;
    }

    public void JumpTo(float offset)
    {
        MoveTo(offset);
        Rest();
    }

    /// <summary>Is at once where it glides to.</summary>
    public void Rest() => spring.Rest();

    /// <summary>On by a turn of the wheel: several turns add up.</summary>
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
