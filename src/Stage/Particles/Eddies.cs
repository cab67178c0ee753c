using KX;

namespace Stage.Particles;

/// <summary>
/// Air that is never at rest. It goes round in eddies, so that it carries neighbours along together, and gathers nothing anywhere.
/// </summary>
internal static class Eddies
{
    /// <summary>Waves of different lengths and directions. They have no common measure, so the air doesn't repeat itself soon.</summary>
    private static readonly Wave[] waves = [new(370, 20, 0.9f), new(260, 105, -1.3f), new(170, 320, 2.1f)];

    /// <summary>Where the air goes at a place and a time. Its speed is 1 at most, and mostly half of that.</summary>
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
