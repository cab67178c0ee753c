using VL2.Managers;

namespace VL2.DeveloperConsole;

/// <summary>Measures frames and memory for as long as somebody looks at them, once a second.</summary>
internal sealed class Meters
{
    public const float Megabyte = 1024 * 1024;

    private readonly FrameStatistics statistics = new();
    private float seconds;

    public Meter frames { get; } = new("{0:0} FPS");
    public Meter memory { get; } = new("{0:0.0} MB");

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
