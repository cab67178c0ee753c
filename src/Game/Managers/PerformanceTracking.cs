using System.Diagnostics;
using System.Globalization;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Measures how well the game runs on this machine: the frame rate during the last minute in the menus, and the frame rate and memory usage of the
/// last battle. The results are reported to analytics after each battle.
/// </summary>
public sealed class PerformanceTracking : BaseManager<PerformanceTracking>
{
    /// <summary>Frames that take longer than this many seconds count as slow.</summary>
    private const float SlowFrame = 0.033f;
    private const long kMB = 1 << 20;

    /// <summary>The frames of each of the last 60 seconds in the menus. <see cref="average"/> contains their sum.</summary>
    private readonly Frames[] frames = new Frames[60];
    private Frames average, current;
    private int frameIndex;

    /// <summary>
    /// Whether the player is in the menus. It becomes false when the waiting screen of a match opens, and true when the main menu is active again.
    /// </summary>
    private bool isInMenus;
    private (int frame, double time)? battleStart;
    private int framePerMinuteLastBattle;
    private long memoryBeforeLastBattle, memoryAfterLastBattle;

    /// <summary>The memory that the program holds, in megabytes.</summary>
    private static long allocatedMemory => Environment.WorkingSet / kMB;

    public override void UpdateTick(float deltaTime)
    {
        if (!isInMenus || Application.isThrottled) return;
        var isSlow = deltaTime > SlowFrame;
        current = current.Add(new(1, isSlow ? 1 : 0, deltaTime, isSlow ? deltaTime : 0));
        if (current.time < 1) return;
        average = average.Add(current).Add(frames[frameIndex], -1);
        frames[frameIndex] = current;
        (current, frameIndex) = (default, (frameIndex + 1) % frames.Length);
    }

    public void OnMainMenu() => isInMenus = true;

    /// <summary>Stores the memory usage before a battle is loaded.</summary>
    public void OnConnectedToMatch() => (isInMenus, memoryBeforeLastBattle) = (false, allocatedMemory);

    public void OnBattleStarted() => battleStart = (Frame.Number, Frame.RealTime);

    public void OnBattleEnded()
    {
        if (battleStart is not { } start) return;
        framePerMinuteLastBattle = new Frames(Frame.Number - start.frame, 0, (float)(Frame.RealTime - start.time), 0).GetFramesPerMinute();
        (memoryAfterLastBattle, battleStart) = (allocatedMemory, null);
        AnalyticsManager.SendEvent("device_performance", ("device", GetDevicePerformanceParameter()));
    }

    /// <summary>
    /// Returns all measurements in one text, with memory in megabytes. The first three are from the last minute in the menus: frames per minute,
    /// seconds spent in slow frames, and slow frames per minute.
    /// </summary>
    public string GetDevicePerformanceParameter()
    {
        using var process = Process.GetCurrentProcess();
        return string.Format(CultureInfo.InvariantCulture, "|2|{0}|{1:0.##}|{2}|{3}|{4}|{5}|{6}|{7}|{8}",
            average.GetFramesPerMinute(), average.timeMore33ms, average.GetFramesMoreThan33MsPerMinute(),
            allocatedMemory, process.PrivateMemorySize64 / kMB, framePerMinuteLastBattle, memoryBeforeLastBattle, memoryAfterLastBattle,
            Application.targetFrameRate);
    }

    /// <summary>How many frames were drawn in a period, and how long they took.</summary>
    private readonly record struct Frames(int frames, int framesMore33ms, float time, float timeMore33ms)
    {
        /// <param name="times">How many times the other frames are added; -1 subtracts them.</param>
        public Frames Add(Frames other, int times = 1) => new(frames + times * other.frames, framesMore33ms + times * other.framesMore33ms,
            time + times * other.time, timeMore33ms + times * other.timeMore33ms);

        public int GetFramesPerMinute() => PerMinute(frames);

        public int GetFramesMoreThan33MsPerMinute() => PerMinute(framesMore33ms);

        private int PerMinute(int count) => time <= 0 ? 0 : (int)(count * 60 / time);
    }
}
