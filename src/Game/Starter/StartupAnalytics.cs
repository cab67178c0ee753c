using System.Diagnostics;
using System.Globalization;
using KX;
using VL2.Managers;

namespace VL2.Starter;

/// <summary>Sends the steps of the game's start with their times to analytics, so that owners of servers see where players wait or give up.</summary>
internal sealed class StartupAnalytics
{
    private const string KnownKey = "Start.IsKnown";

    private readonly Stopwatch watch = Stopwatch.StartNew(); // frame times aren't precise enough, because frames can be long during the start
    private readonly List<(string name, double time)> early = [];
    private int count;
    private bool hasManagers, isFirst;

    /// <summary>Called when the managers are loaded. Sends the steps that were stored until then.</summary>
    public void Begin()
    {
        isFirst = !PlayerPrefs.HasKey(KnownKey);
        PlayerPrefs.SetInt(KnownKey, 1);
        hasManagers = true;
        Reach("application_open");
        Reach("wait_for_start");
        foreach (var (name, time) in early) Report(name, time);
        early.Clear();
    }

    /// <summary>Records a step, and sends it as soon as the managers are loaded.</summary>
    public void Reach(string name)
    {
        var time = watch.Elapsed.TotalSeconds;
        if (hasManagers) Report(name, time);
        else early.Add((name, time));
    }

    private void Report(string name, double time) => AnalyticsManager.SendStartEvent("technical", ("step", $"{++count:00}_{name}"),
        ("time", time.ToString("0.00", CultureInfo.InvariantCulture)), ("first_start", isFirst ? "1" : "0"));
}
