using System.Globalization;
using KX.Engine;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Displays the memory usage.</summary>
[Topic("memory", "mem")]
internal sealed class MemoryTopic(CommandConsole console)
{
    private readonly Stack<(string name, long size)> samples = [];

    [Command("Shows memory graph")]
    public void Graph(bool state) => console.meters.memory.isShown = state;

    [Command("Turn On/Off Memory counter", button = "Performance/MEM SWITCH")]
    public void Switch() => Graph(!console.meters.memory.isShown);

    /// <summary>Starts a measurement. Measurements can be nested.</summary>
    [Command("Begin to measure how much memory something takes")]
    public void BeginSample(string name) => samples.Push((name, GetSize()));

    [Command("Tell what the last sample has taken")]
    public string EndSample()
    {
        if (!samples.TryPop(out var sample)) throw new FormatException("No sample has begun");
        var size = GetSize();
        return string.Create(CultureInfo.InvariantCulture, $"MEMORY SAMPLE [{sample.name}] [{(size - sample.size) / PerformanceMeters.Megabyte:0.####} MB]: "
            + $"\n\tsize before: {sample.size} \n\tsize after: {size}");
    }

    private static long GetSize() => GC.GetTotalMemory(forceFullCollection: false);
}

/// <summary>Displays and limits the frame rate.</summary>
[Topic("fps")]
internal sealed class FramesTopic(CommandConsole console)
{
    public bool isOn => console.meters.frames.isShown;

    public bool isOff => !isOn;

    [Command("Setup target frame rate", button = "Performance/Set Target FPS")]
    public void Target(int value) => Application.targetFrameRate = int.Max(0, value);

    [Command("Turn On FPS counter", button = "Performance/FPS ON", buttonWhile = nameof(isOff))]
    public void On() => Show(true);

    [Command("Turn Off FPS counter", button = "Performance/FPS OFF", buttonWhile = nameof(isOn))]
    public void Off() => Show(false);

    [Command("Turn On/Off FPS counter", button = "Performance/FPS SWITCH")]
    public void Switch() => Show(isOff);

    private void Show(bool isShown) => console.meters.frames.isShown = console.meters.memory.isShown = isShown;
}
