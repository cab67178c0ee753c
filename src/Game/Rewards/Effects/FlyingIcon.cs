using KX;

namespace VL2.Rewards;

/// <summary>One of the icons that represent a flying resource.</summary>
internal struct FlyingIcon
{
    private const float GoldenRatio = 0.618034f;

    private enum FlightPhase : byte { Burst, Pause, Flight, Landed }

    private FlightPhase flightPhase;
    private float timer, speed;
    private Vector2 burst;

    public readonly bool hasLanded => flightPhase == FlightPhase.Landed;

    /// <summary>The scale of the icon, which grows while it bursts out of its source.</summary>
    public readonly float scale => flightPhase == FlightPhase.Burst ? 0.3f + 0.7f * Ease.OutBack(timer) : 1;

    /// <summary>Creates icons that fill a circle evenly, each with its own speed.</summary>
    /// <param name="turn">Rotates the pattern, so that different resources from the same source don't cover each other.</param>
    public static FlyingIcon[] Make(int count, float range, float turn) =>
    [
        .. Enumerable.Range(0, count).Select(i => new FlyingIcon
        {
            speed = 1 + i * GoldenRatio % 1,
            burst = range * MathF.Sqrt((i + 0.5f) / count) * Turn((i + turn) * GoldenRatio * MathF.Tau),
        }),
    ];

    /// <returns>Whether the icon has just landed.</returns>
    public bool Step(float elapsed, float burstTime, float pauseTime, float flightTime)
    {
        timer += flightPhase switch
        {
            FlightPhase.Burst => elapsed * speed / burstTime,
            FlightPhase.Pause => elapsed / pauseTime,
            FlightPhase.Flight => elapsed / flightTime,
            _ => 0,
        };
        if (timer < 1) return false;
        timer = 0;
        return ++flightPhase == FlightPhase.Landed;
    }

    public readonly Vector2 GetPosition(Vector2 from, Vector2 to)
    {
        if (flightPhase == FlightPhase.Burst) return from + burst * Ease.OutCubic(timer);
        var start = from + burst;
        if (flightPhase == FlightPhase.Pause) return start;
        var delta = to - start;
        return start + new Vector2(delta.x * Ease.InQuad(timer), delta.y * Ease.InCubic(timer));
    }

    private static Vector2 Turn(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));
}
