namespace VL2.Profiles;

/// <summary>
/// Counts down the seconds that an answer of the server has named. All run since the answer has come; what was over by then stays silent.
/// </summary>
public sealed class Countdown(params IEnumerable<double> times)
{
    /// <summary>
    /// Seconds after which the server surely has something new to tell. It sends whole seconds, so its own times end a little later.
    /// </summary>
    private const double Grace = 1.5;

    /// <summary>Seconds until the server is asked again, if it couldn't answer, and then again and again.</summary>
    private const double SecondTry = 5, LaterTries = 60;

    private readonly double[] times = [.. times.Where(time => time > 0)];
    private double age;

    /// <summary>What is left now of a time that came with the answer, as a player reads it.</summary>
    public long GetSeconds(double time) => (long)double.Ceiling(double.Max(time - age, 0));

    /// <returns>Whether a time has run out, and the server knows what comes next. That is said again as long as the server hasn't answered.</returns>
    public bool Tick(float deltaTime)
    {
        var before = age;
        age += deltaTime;
        return Array.Exists(times, time => CountTries(time, before) != CountTries(time, age));
    }

    /// <summary>
    /// How often the server should have been asked since a time has run out. An answer brings other times, and another countdown with them.
    /// </summary>
    private static int CountTries(double time, double age) => (age - time - Grace) switch
    {
        < 0 => 0,
        < SecondTry => 1,
        var late => 2 + (int)((late - SecondTry) / LaterTries),
    };
}
