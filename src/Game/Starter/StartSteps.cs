using System.Diagnostics;
using System.Globalization;
using KX;
using VL2.Managers;

namespace VL2.Starter;

/// <summary>Tells which steps a start has taken, and when, so that whoever runs a server sees where people wait or give up.</summary>
internal sealed class StartSteps
{
    private const string KnownKey = "Start.IsKnown";

    private readonly Stopwatch watch = Stopwatch.StartNew(); // a single frame can take long here
    private readonly List<(string name, double time)> early = [];
    private int count;
    private bool hasManagers, isFirst;

    /// <summary>Begins to tell when the managers are there. Until then nobody knows whether the game has ever been here.</summary>
    public void Begin()
    {
        isFirst = !PlayerPrefs.HasKey(KnownKey);
        PlayerPrefs.SetInt(KnownKey, 1);
        hasManagers = true;
        Reach("application_open");
        Reach("wait_for_start");
        foreach (var (name, time) in early) Tell(name, time);
        early.Clear();
    }

    /// <summary>Notes a step. The player is signed in beside the work of the managers, but those steps always come behind theirs.</summary>
    public void Reach(string name)
    {
        var time = watch.Elapsed.TotalSeconds;
        if (hasManagers) Tell(name, time);
        else early.Add((name, time));
    }

    private void Tell(string name, double time) => AnalyticsManager.SendStartEvent("technical", ("step", $"{++count:00}_{name}"),
        ("time", time.ToString("0.00", CultureInfo.InvariantCulture)), ("first_start", isFirst ? "1" : "0"));
}
