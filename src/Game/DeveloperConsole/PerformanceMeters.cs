using System.Globalization;
using VL2.Managers;

namespace VL2.DeveloperConsole;

/// <summary>Measures the frame rate and memory once a second, while they are displayed.</summary>
internal sealed class PerformanceMeters
{
    public const float Megabyte = 1024 * 1024;

    private readonly FrameStatistics statistics = new();
    private float seconds;

    public PerformanceMeter frames { get; } = new("{0:0} FPS");
    public PerformanceMeter memory { get; } = new("{0:0.0} MB");

    public bool areShown => frames.isShown || memory.isShown;

    public void Update(float elapsed)
    {
        if (!areShown) return;
        statistics.Count(elapsed);
        seconds += elapsed;
        if (seconds < 1) return;
        seconds = 0;
        if (frames.isShown) frames.Add(statistics.avgFps);
        if (memory.isShown) memory.Add(GC.GetTotalMemory(forceFullCollection: false) / Megabyte);
    }
}

/// <summary>A measured quantity, such as the frame rate, with its latest values.</summary>
/// <param name="format">The format of a value, such as <c>{0:0} FPS</c>.</param>
internal sealed class PerformanceMeter(string format)
{
    private const int MaxValues = 60;

    private readonly List<float> all = [];

    /// <summary>Whether the values are displayed.</summary>
    public bool isShown { get; set; }

    /// <summary>The values, the latest last.</summary>
    public IReadOnlyList<float> values => all;

    public string caption => all.Count > 0 ? string.Format(CultureInfo.InvariantCulture, format, all[^1]) : "";

    public void Add(float value)
    {
        if (all.Count == MaxValues) all.RemoveAt(0);
        all.Add(value);
    }
}
