namespace Stage.Animation;

/// <summary>A value that is drawn to its target like a weight on a spring: it overshoots a little and comes to rest.</summary>
public struct Spring(float value)
{
    public float value = value;
    public float target = value;
    public float velocity;

    public readonly bool isResting => value == target && velocity == 0;

    /// <summary>Whether the value moves too slowly to be seen, provided that the visible range is about 1.</summary>
    public readonly bool seemsStill => MathF.Abs(velocity) < 0.03f;

    /// <summary>
    /// Advances the simulation. Stiffness sets the speed. Damping sets how soon the value rests: 1 stops it without overshooting, less lets it swing.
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
        if (MathF.Abs(target - value) < 0.0005f && MathF.Abs(velocity) < 0.01f) Rest();
    }

    /// <summary>Jumps to the target and stops.</summary>
    public void Rest()
    {
        value = target;
        velocity = 0;
    }
}
