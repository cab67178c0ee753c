using KX;

namespace Stage.Particles;

/// <summary>Turbulent air. It moves in eddies, so neighbouring particles drift together, and none pile up anywhere.</summary>
internal static class Turbulence
{
    /// <summary>Waves of different lengths and directions. Their lengths have no small common multiple, so the pattern doesn't repeat soon.</summary>
    private static readonly Wave[] waves = [new(370, 20, 0.9f), new(260, 105, -1.3f), new(170, 320, 2.1f)];

    /// <summary>The velocity of the air at a place and time, with a length of at most 1.</summary>
    public static Vector2 Find(Vector2 place, float time)
    {
        var sum = Vector2.zero;
        foreach (var wave in waves) sum += wave.across * MathF.Sin(Vector2.Dot(wave.along, place) + wave.pace * time);
        return sum / waves.Length;
    }

    private readonly struct Wave
    {
        public readonly Vector2 along, across;
        public readonly float pace;

        public Wave(float length, float degrees, float pace)
        {
            var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
            (along, across, this.pace) = (new Vector2(cos, sin) * (MathF.Tau / length), new(-sin, cos), pace);
        }
    }
}
