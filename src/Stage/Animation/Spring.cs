namespace Stage.Animation;

/// <summary>A value that is drawn to its target like a weight on a spring.</summary>
public struct Spring(float value)
{
    public float value = value;
    public float target = value;
    public float velocity;

    public readonly bool isResting => value == target && velocity == 0;

    /// <summary>Whether the value moves too slowly to be noticed, assuming that it stays between about -1 and 1.</summary>
    public readonly bool seemsStill => MathF.Abs(velocity) < 0.03f;

    /// <summary>
    /// Advances the movement. A higher stiffness makes it faster. With a damping of 1 the value settles without swinging, with less it swings around
    /// the target.
    /// </summary>
    public void Step(float seconds, float stiffness, float damping)
    {
        if (isResting) return;
        const float longest = 1 / 120f; // longer steps would be unstable
        var friction = 2 * damping * MathF.Sqrt(stiffness);
        for (var left = MathF.Min(seconds, 0.25f); left > 0; left -= longest)
        {
            var step = MathF.Min(left, longest);
            velocity += ((target - value) * stiffness - velocity * friction) * step;
            value += velocity * step;
        }
        if (MathF.Abs(target - value) < 0.0005f && MathF.Abs(velocity) < 0.01f) Finish();
    }

    /// <summary>Jumps to the target and stops.</summary>
    public void Finish()
    {
        value = target;
        velocity = 0;
    }
}
