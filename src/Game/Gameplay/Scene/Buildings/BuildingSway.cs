using KX;
using KX.Engine;
using Stage.Animation;

namespace VL2.Gameplay.Scene;

/// <summary>The movement of a building: it breathes, and swings back after each push.</summary>
internal struct BuildingSway()
{
    private const float Breath = 0.018f, BreathTime = 2.8f;
    private const float MaxPush = 2.6f, MaxLeanSpeed = 60;

    /// <summary>The smallest height of a crouching building. Any flatter, it would look like a stain on the ground.</summary>
    private const float Lowest = 0.3f;

    private Spring height = new(1);
    private Spring lean;
    private float time = GlobalRandom.Range(0, BreathTime);

    /// <summary>The scale of the building. When it gets higher, it gets narrower.</summary>
    public readonly Vector2 scale
    {
        get
        {
            var stretch = MathF.Max(Lowest, height.value + Breath * MathF.Sin(time / BreathTime * MathF.Tau));
            return new(1 + (1 - stretch) * 0.5f, stretch);
        }
    }

    /// <summary>How far the building leans, in degrees; positive to the left.</summary>
    public readonly float angle => lean.value;

    /// <summary>Lets the building spring up from its crouch.</summary>
    public void Rise() => height.value = Lowest;

    /// <summary>Lets the building crouch, and stay down.</summary>
    public void Sink() => height.target = Lowest;

    /// <summary>Pushes the building. Many pushes at once have no more effect than a single strong one.</summary>
    /// <param name="up">The upward strength; negative to push it down.</param>
    public void Push(float up, float aside)
    {
        height.velocity = float.Clamp(height.velocity + up, -MaxPush, MaxPush);
        lean.velocity = float.Clamp(lean.velocity + aside, -MaxLeanSpeed, MaxLeanSpeed);
    }

    public void Step(float elapsed)
    {
        time += elapsed;
        height.Step(elapsed, 420, 0.32f);
        lean.Step(elapsed, 500, 0.22f);
    }
}
