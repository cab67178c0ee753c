namespace KX.Engine;

/// <summary>
/// A value that changes over time, given by keys. From each key to the next it changes smoothly or in a straight line. Before the first key and after
/// the last one it is constant.
/// </summary>
public sealed class Curve(params Curve.Key[] keys)
{
    public readonly record struct Key(float time, float value, bool straight = false);

    /// <summary>In order of time.</summary>
    public Key[] keys { get; } = keys;

    public float duration => keys.Length == 0 ? 0 : keys[^1].time;

    public float Evaluate(float time)
    {
        if (keys.Length == 0) return 0;
        if (time <= keys[0].time) return keys[0].value;
        for (var i = 1; i < keys.Length; i++)
            if (time < keys[i].time) return Between(keys[i - 1], keys[i], time);
        return keys[^1].value;
    }

    private static float Between(Key from, Key to, float time)
    {
        var t = (time - from.time) / (to.time - from.time);
        if (!from.straight) t = t * t * (3 - 2 * t);
        return from.value + (to.value - from.value) * t;
    }
}
