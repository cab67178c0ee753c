using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Online;

namespace VL2.Starter;

/// <summary>Initialises the game's basics at the start, and shuts the game down in the end.</summary>
public static class EntryPoint
{
    public static void Init()
    {
        NativeMemory.ReduceFragmentation();
        ThreadUtil.Init();
    }

    /// <summary>Closes all windows and finishes pending work. Saves all preferences even if that fails.</summary>
    public static void Term()
    {
        Log.Info("EntryPoint.TermImpl() started");
        try
        {
            FaultyServerGuard.OnQuit();
            // Disconnects without a message, so that the server keeps the player's seat in a match among friends.
            if (WindowSystem.Find<GameplayScreen>() is { keepsPlace: true }) MatchConnectionManager.instance.server.Disconnect();
            WindowSystem.HideAll(atOnce: true); // also ends a local match in progress and saves its replay
            if (RejoinMatchManager.IsRegistered()) RejoinMatchManager.instance.Remember();
            if (ReplaysManager.IsRegistered()) ReplaysManager.instance.FinishWork();
            AnalyticsManager.SendRemaining();
            ThreadUtil.Term();
        }
        finally
        {
            PlayerPrefs.SaveAndWait();
        }
        Log.Info("EntryPoint.TermImpl() finished");
    }
}
