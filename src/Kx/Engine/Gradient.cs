namespace KX.Engine;

/// <summary>A colour over a range from 0 to 1, interpolated between keys.</summary>
public sealed class Gradient(params Gradient.Key[] keys)
{
    public readonly record struct Key(float time, Color color);

    public Key[] keys { get; } = keys;

    /// <summary>Fades in and out: fully visible between the two times.</summary>
    public static Gradient Between(float from, float to)
        => new(new(0, Color.clear), new(from, Color.white), new(to, Color.white), new(1, Color.clear));

    public Color Evaluate(float time)
    {
        if (keys.Length == 0) return Color.white;
        if (time <= keys[0].time) return keys[0].color;
        for (var i = 1; i < keys.Length; i++)
        {
            var (from, to) = (keys[i - 1], keys[i]);
            if (time < to.time) return Color.Lerp(from.color, to.color, (time - from.time) / (to.time - from.time));
        }
        return keys[^1].color;
    }
}
