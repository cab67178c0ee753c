namespace VL2.Profiles;

/// <summary>Counts down the times in a server's answer. They are in seconds, and start when the answer arrives.</summary>
public sealed class Countdown(params IEnumerable<double> times)
{
    /// <summary>Seconds between the end of a countdown and the first request to the server.</summary>
    private const double Grace = 1.5;

    /// <summary>Seconds until the second request if the first one fails, and seconds between all further requests.</summary>
    private const double SecondTry = 5, LaterTries = 60;

    private readonly double[] times = [.. times.Where(time => time > 0)];
    private double age;

    /// <summary>Returns how much of a time from the server's answer is left, rounded up to whole seconds.</summary>
    public long GetSeconds(double time) => (long)double.Ceiling(double.Max(time - age, 0));

    /// <returns>Whether the server has to be asked now, because a time has run out, or asked again, because it hasn't answered.</returns>
    public bool Tick(float deltaTime)
    {
        var before = age;
        age += deltaTime;
        return Array.Exists(times, time => CountTries(time, before) != CountTries(time, age));
    }

    /// <summary>Returns how many requests should have been sent since the time ran out, if the server has answered none of them.</summary>
    private static int CountTries(double time, double age) => (age - time - Grace) switch
    {
        < 0 => 0,
        < SecondTry => 1,
        var late => 2 + (int)((late - SecondTry) / LaterTries),
    };
}
