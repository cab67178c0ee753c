namespace VL2.Profiles;

/// <summary>
/// The seconds that an answer of the server has named. They all run since it has come; what was over by then stays silent.
/// </summary>
public sealed class Countdown(params IEnumerable<double> times)
{
    /// <summary>The server sends whole seconds, so its own times end a little later. Only then does it have something new to tell.</summary>
    private const double Grace = 1.5;

    private readonly double[] times = [.. times.Where(time => time > 0)];
    private double age;

    /// <summary>What is left now of a time that came with the answer, as a player reads it.</summary>
    public long GetSeconds(double time) => GetSeconds(time, age);

    public Ticked Tick(float deltaTime)
    {
        var before = age;
        age += deltaTime;
        var ticked = Ticked.Nothing;
        foreach (var time in times)
        {
            if (GetSeconds(time, before) != GetSeconds(time, age)) ticked |= Ticked.Second;
            if (before < time + Grace && time + Grace <= age) ticked |= Ticked.End;
        }
        return ticked;
    }

    private static long GetSeconds(double time, double age) => (long)double.Ceiling(double.Max(time - age, 0));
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
