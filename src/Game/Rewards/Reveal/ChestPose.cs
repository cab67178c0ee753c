namespace VL2.Rewards;

/// <summary>How a chest moves, second by second: it falls from above, waits, struggles, holds its breath and bursts.</summary>
internal static class ChestPose
{
    public const float FallTime = 0.38f, ShakeTime = 0.85f, HushTime = 0.16f, BurstTime = 0.5f;

    /// <summary>Until its lid flies up.</summary>
    public const float TimeToBurst = ShakeTime + HushTime;

    private const float HopPause = 2.6f, HopTime = 0.4f;
    private const int Hops = 5;

    /// <summary>Falls and lands, and then hops now and then: it wants to be opened.</summary>
    public static Pose Wait(float seconds, float height)
    {
        if (seconds < FallTime) return Pose.Squashed(-0.12f, height * (1 - seconds * seconds / (FallTime * FallTime)));
        seconds -= FallTime;
        if (seconds < 0.6f) return Pose.Squashed(0.24f * MathF.Exp(-7 * seconds) * MathF.Cos(22 * seconds));
        if (seconds > Hops * HopPause || seconds % HopPause is not (> HopPause - HopTime and var at)) return Pose.rest;
        var hop = MathF.Sin((at - HopPause + HopTime) / HopTime * MathF.PI);
        return Pose.Squashed(-0.05f * hop, 16 * hop) with { angle = 3 * MathF.Sin(at * 26) * hop };
    }

    /// <param name="seconds">Since somebody has touched its lock.</param>
    public static Pose Open(float seconds)
    {
        if (seconds < ShakeTime)
        {
            var force = seconds / ShakeTime;
            var beat = MathF.Sin(seconds * (34 + 22 * force));
            return new(KX.Vector2.one * (1 + 0.1f * force), beat * (2 + 7 * force), MathF.Abs(beat) * 14 * force);
        }
        if (seconds < TimeToBurst) return Pose.Squashed(0.16f * MathF.Min(1, (seconds - ShakeTime) / 0.06f));
        seconds -= TimeToBurst;
        return seconds > 1 ? Pose.rest
            : Pose.Squashed(-0.34f * MathF.Exp(-6 * seconds) * MathF.Cos(16 * seconds), 60 * MathF.Max(0, MathF.Sin(seconds / BurstTime * MathF.PI)));
    }
}
