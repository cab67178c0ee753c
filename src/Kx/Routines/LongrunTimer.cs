using System.Diagnostics;

namespace KX;

/// <summary>
/// Tells long work when to give the frame back: ask <see cref="ShouldPause"/> after each piece,
/// then yield and <see cref="Reset"/>.
/// </summary>
public sealed class LongrunTimer
{
    private readonly Stopwatch _sw = new();
    private DateTime _startTime;
    private DateTime? _lastStopTime;

    public LongrunTimer(bool autoStart) : this(15, autoStart) { }

    public LongrunTimer(int requiredFrameRate, bool autoStart)
    {
        pauseTime = 1000 / int.Max(requiredFrameRate, 1);
        if (autoStart) Start();
    }

    /// <summary>Milliseconds the work may take of one frame.</summary>
    public long pauseTime { get; }

    /// <summary>Since the last <see cref="Reset"/>.</summary>
    public long milliseconds => _sw.ElapsedMilliseconds;
    public double seconds => _sw.Elapsed.TotalSeconds;

    /// <summary>From the start to the stop, or until now.</summary>
    public double totalMilliseconds => Total.TotalMilliseconds;
    public double totalSeconds => Total.TotalSeconds;

    private TimeSpan Total => (_lastStopTime ?? DateTime.UtcNow) - _startTime;

    public void Start()
    {
        _sw.Start();
        _startTime = DateTime.UtcNow;
    }

    public bool ShouldPause() => milliseconds > pauseTime;

    public void Reset() => _sw.Restart();

    public void Stop()
    {
        _sw.Stop();
        _lastStopTime = DateTime.UtcNow;
    }
}
