using VL2.Gameplay.Host;

namespace Server.Battles;

/// <summary>
/// Ends a match that needs far more of a processor than any on the game's own maps. It counts how long a thread has worked, and not how much time has
/// passed: so a busy machine ends no sound match.
/// </summary>
/// <param name="getWorkTime">What the thread at hand has worked until now, in milliseconds.</param>
internal sealed class WorkBudget(Func<double> getWorkTime) : IWorkWatch
{
    /// <summary>In milliseconds for each tick. Eight computer players on the largest map need 0.3.</summary>
    public const double PerTick = 5;

    /// <summary>In milliseconds. The largest map needs 400 to load, and slow machines some times as many.</summary>
    public const double AtOnce = 10_000;

    private double left = AtOnce, last;

    /// <summary>The match goes on, maybe on another thread than before.</summary>
    public void Begin() => last = getWorkTime();

    void IWorkWatch.OnTick() => left = double.Min(AtOnce, left + PerTick);

    /// <exception cref="InvalidDataException">The match takes too much.</exception>
    public void OnStep()
    {
        var now = getWorkTime();
        left -= now - last;
        last = now;
        if (left < 0) throw new InvalidDataException("It takes more work than a server can do for one match");
    }
}
