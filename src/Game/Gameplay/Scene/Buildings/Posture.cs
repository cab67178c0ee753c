using KX;
using KX.Engine;
using Stage.Animation;

namespace VL2.Gameplay.Scene;

/// <summary>How a building stands. It breathes, and whatever pushes it, it swings back into its place.</summary>
internal struct Posture()
{
    private const float Breath = 0.018f, BreathTime = 2.8f;
    private const float HardestPush = 2.6f, HardestTurn = 60;

    /// <summary>How low the building can crouch. Any flatter, it would look like a stain on the ground.</summary>
    private const float Lowest = 0.3f;

    private Spring height = new(1);
    private Spring lean;
    private float time = GlobalRandom.Range(0, BreathTime);

    /// <summary>The size of the building beside its usual one. What it gains in height it loses in width.</summary>
    public readonly Vector2 scale
    {
        get
        {
            var stretch = MathF.Max(Lowest, height.value + Breath * MathF.Sin(time / BreathTime * MathF.Tau));
            return new(1 + (1 - stretch) * 0.5f, stretch);
        }
    }

    /// <summary>How far the building leans, in degrees; to the left above 0.</summary>
    public readonly float angle => lean.value;

    /// <summary>Lets the building spring up from its crouch.</summary>
    public void Rise() => height.value = Lowest;

    /// <summary>Lets the building crouch and stay so.</summary>
    public void Sink() => height.target = Lowest;

    /// <summary>Pushes the building. Many pushes at once move it no further than a strong one.</summary>
    /// <param name="up">How hard it is pushed up. Below 0 it ducks.</param>
    public void Push(float up, float aside)
    {
        height.velocity = float.Clamp(height.velocity + up, -HardestPush, HardestPush);
        lean.velocity = float.Clamp(lean.velocity + aside, -HardestTurn, HardestTurn);
    }

    public void Step(float elapsed)
    {
        time += elapsed;
        height.Step(elapsed, 420, 0.32f);
        lean.Step(elapsed, 500, 0.22f);
    }
}
