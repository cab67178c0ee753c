using System.Diagnostics;

namespace Server.Web;

/// <summary>Limits how much a client says. After a silence all that has waited on the way can come at once.</summary>
internal sealed class Pace
{
    private const double PerSecond = 100, AtOnce = 1000;

    private double free = AtOnce;
    private long last = Stopwatch.GetTimestamp();

    /// <exception cref="InvalidDataException">Nobody who plays says so much.</exception>
    public void Take()
    {
        var now = Stopwatch.GetTimestamp();
        free = double.Min(AtOnce, free + Stopwatch.GetElapsedTime(last, now).TotalSeconds * PerSecond) - 1;
        last = now;
        if (free < 0) throw new InvalidDataException("Too many messages");
    }
}
