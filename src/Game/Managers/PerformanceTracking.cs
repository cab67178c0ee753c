using System.Globalization;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Measures how smoothly the game runs on this device: in the menu over the last minute, and over the last battle.
/// </summary>
public sealed partial class PerformanceTracking : BaseManager<PerformanceTracking>
{
    private const long kMB = 1 << 20;
    private const float LongestSmoothFrame = 0.033f;

    private readonly Frames[] frames = new Frames[60];
    private int frameIndex;
    private Frames second;
    private bool countFps;

    private int framePerMinuteLastBattle;
    private long memoryBeforeLastBattle;
    private long memoryAfterLastBattle;
    private double battleStartTime;
    private int battleStartFrame;

    private static long allocatedMemory => GC.GetTotalMemory(false) / kMB;

    private static long reservedMemory => Environment.WorkingSet / kMB;

    /// <summary>The menu isn't measured during battles.</summary>
    public static void OnConnectedToMatch()
    {
        instance.countFps = false;
        instance.second = default;
        instance.memoryBeforeLastBattle = allocatedMemory;
    }

    public static void OnMainMenu()
    {
        instance.countFps = true;
        if (instance.memoryBeforeLastBattle == 0) instance.memoryBeforeLastBattle = allocatedMemory;
    }

    public void OnBattleStarted() => (battleStartTime, battleStartFrame) = (Frame.RealTime, Frame.Number);

    public void OnBattleEnded()
    {
        var battle = new Frames(Frame.Number - battleStartFrame, 0, (float)(Frame.RealTime - battleStartTime), 0);
        framePerMinuteLastBattle = battle.GetFramesPerMinute();
        memoryAfterLastBattle = allocatedMemory;
    }

    /// <summary>All in one text, as the players' statistics keep it.</summary>
    public static string GetDevicePerformanceParameter() => instance.Describe();

    public override void UpdateTick(float deltaTime)
    {
        if (!countFps || Application.isResting) return;
        var isSlow = deltaTime > LongestSmoothFrame;
        second += new Frames(1, isSlow ? 1 : 0, deltaTime, isSlow ? deltaTime : 0);
        if (second.time < 1) return;
        frames[frameIndex] = second;
        frameIndex = (frameIndex + 1) % frames.Length;
        second = default;
    }

    private string Describe()
    {
        var average = frames.Aggregate((sum, next) => sum + next);
        return string.Format(CultureInfo.InvariantCulture, "|2|{0}|{1:0.##}|{2}|{3}|{4}|{5}|{6}|{7}|{8}",
            average.GetFramesPerMinute(), average.timeMore33ms, average.GetFramesMoreThan33MsPerMinute(),
            allocatedMemory, reservedMemory,
            framePerMinuteLastBattle, memoryBeforeLastBattle, memoryAfterLastBattle,
            Application.targetFrameRate);
    }
}
