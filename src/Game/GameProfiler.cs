/*
 * Measures durations and memory growth and writes both to the log. A watch is begun under a name
 * and gives back an id, with which it must be stopped; running watches wait in a dictionary, so
 * they may overlap and end in any order. Memory samples have no id and live on a stack instead.
 * BeginWatch and StopWatch obey Enabled, while the variants ending in RunTime measure regardless
 * of it.
 */
using System.Diagnostics;
using KX.Engine;

namespace VL2;

/// <summary>Named stopwatches and memory samples, which write what they have measured to the log.</summary>
public static partial class GameProfiler
{
    private const string WatchMessage = "[{0} ID: {1}] STOPWATCH DURATION : {2}";

    private static readonly Dictionary<long, (string name, long start)> _stopwatches = [];
    private static readonly Stack<(string name, long size)> _memorySamples = [];
    private static long _currentId;

    /// <summary>Switches on those watches that don't always run.</summary>
    public static bool Enabled { get; set; }

    /// <returns>What to stop the watch with; -1 when none was started.</returns>
    public static long BeginWatch(string? name, bool logStart = false) => Enabled ? BeginWatchRunTime(name, logStart) : -1;

    /// <summary>
    /// The text is put together only when watches are enabled, so a disabled call skips the
    /// formatting.
    /// </summary>
    public static long BeginWatchFormat(string format, params object?[] arguments)
        => Enabled ? BeginWatchRunTime(string.Format(format, arguments)) : -1;

    public static long BeginWatchRunTime(string? name, bool logStart = false)
    {
        if (name == null) return -1;
        // Counting up before use makes 1 the first id, which leaves everything below 1 free to
        // mean that no watch runs.
        var id = ++_currentId;
        if (logStart) Log.Debug($"[{name} ID {id}] STOPWATCH STARTED");
        // The time is taken after the start message, so that writing it isn't measured.
        _stopwatches[id] = (name, Stopwatch.GetTimestamp());
        return id;
    }

    public static void StopWatch(long id)
    {
        if (Enabled) StopWatchRunTime(id);
    }

    public static void StopWatchRunTime(long id)
    {
        if (id < 1) return;
        // Removing the watch means that an id works once; stopping it again ends in the error
        // below.
        if (_stopwatches.Remove(id, out var watch))
            Log.Debug(string.Format(WatchMessage, watch.name, id, (long)Stopwatch.GetElapsedTime(watch.start).TotalMilliseconds));
        else GameLog.LogErrorFormat("STOPWATCH error with id [{0}]", id);
    }

    /// <summary>Samples nest: the last begun ends first.</summary>
    public static void BeginMemorySample(string? name)
    {
        // No collection is forced before measuring, so garbage counts too, and the growth can be
        // negative if a collection runs in between.
        if (!string.IsNullOrEmpty(name)) _memorySamples.Push((name, GC.GetTotalMemory(false)));
    }

    public static void EndMemorySample()
    {
        if (!_memorySamples.TryPop(out var sample)) return;
        var after = GC.GetTotalMemory(false);
        // Bytes to megabytes of 1,048,576: a growth of 1,572,864 bytes is written as 1.5.
        var growth = (after - sample.size) / (float)(1 << 20);
        Log.Debug($"MEMORY SAMPLE [{sample.name}] [{growth:0.####} MB]: \n\tsize before: {sample.size} \n\tsize after: {after}");
    }
}
