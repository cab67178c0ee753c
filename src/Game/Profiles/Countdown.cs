namespace VL2.Profiles;

/// <summary>Seconds that the server has sent, on their way to 0. What had run out before it came stays silent.</summary>
public struct Countdown(double seconds)
{
    public double seconds { get; private set; } = double.Max(seconds, 0);

    public readonly bool isRunning => seconds > 0;

    /// <summary>As a player reads it.</summary>
    public readonly long shown => (long)seconds;

    public Ticked Tick(float deltaTime)
    {
        if (!isRunning) return Ticked.Nothing;
        var before = shown;
        seconds = double.Max(seconds - deltaTime, 0);
        return (shown != before ? Ticked.Second : Ticked.Nothing) | (isRunning ? Ticked.Nothing : Ticked.End);
    }
}

/// <summary>What a moment has changed in countdowns.</summary>
[Flags]
public enum Ticked
{
    Nothing = 0,

    /// <summary>Shown seconds are others now.</summary>
    Second = 1,

    /// <summary>A time has run out, and the server knows what comes next.</summary>
    End = 2,
}
