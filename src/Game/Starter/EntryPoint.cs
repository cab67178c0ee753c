using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Online;

namespace VL2.Starter;

/// <summary>
/// The first and the last that runs. It makes what everything else relies on, on every thread. The frame loop lets the main thread's queue run.
/// </summary>
public static class EntryPoint
{
    public static void Init()
    {
        NativeMemory.AvoidGaps();
        ThreadUtil.Init();
    }

    /// <summary>Runs what other threads have still handed over, and saves what has changed even if that fails.</summary>
    public static void Term()
    {
        Log.Info("EntryPoint.TermImpl() started");
        try
        {
            StartElsewhere.OnQuit();
            // Whoever says nothing hasn't left, and the others keep their place.
            if (WindowSystem.Find<GameplayScreen>() is { keepsPlace: true }) LineManager.instance.server.Disconnect();
            WindowSystem.HideAll(atOnce: true); // a match that is still played counts as left, and is kept
            if (ReturnManager.IsRegistered()) ReturnManager.instance.Remember();
            if (ReplaysManager.IsRegistered()) ReplaysManager.instance.FinishWork();
            AnalyticsManager.SendLast();
            ThreadUtil.Term();
        }
        finally
        {
            PlayerPrefs.SaveAndWait();
        }
        Log.Info("EntryPoint.TermImpl() finished");
    }
}
