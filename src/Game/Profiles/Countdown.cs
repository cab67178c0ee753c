namespace VL2.Profiles;

/// <summary>
/// Counts down the times in seconds that a server's answer contains, all from the arrival of the answer. Times that were already over are ignored.
/// </summary>
public sealed class Countdown(params IEnumerable<double> times)
{
    /// <summary>
    /// Seconds to wait after a time has run out, before the server is asked. It sends whole seconds, so its own times end a little later.
    /// </summary>
    private const double Grace = 1.5;

    /// <summary>Seconds until the second request if the first one fails, and between all further ones.</summary>
    private const double SecondTry = 5, LaterTries = 60;

    private readonly double[] times = [.. times.Where(time => time > 0)];
    private double age;

    /// <summary>Returns the rest of a time from the answer, in whole seconds as shown to players.</summary>
    public long GetSeconds(double time) => (long)double.Ceiling(double.Max(time - age, 0));

    /// <returns>Whether the server has to be asked now, because a time has run out. This repeats until it has answered.</returns>
    public bool Tick(float deltaTime)
    {
        var before = age;
        age += deltaTime;
        return Array.Exists(times, time => CountTries(time, before) != CountTries(time, age));
    }

    /// <summary>Returns how many requests are due since a time has run out. An answer replaces the whole countdown.</summary>
    private static int CountTries(double time, double age) => (age - time - Grace) switch
    {
        < 0 => 0,
        < SecondTry => 1,
        var late => 2 + (int)((late - SecondTry) / LaterTries),
    };
}
