using KX;
using KX.Engine;
using KX.FS.Core;

namespace VL2;

/// <summary>
/// The first and the last that runs: what everything else relies on, on every thread. The frame loop lets the main
/// thread's queue run.
/// </summary>
public static class EntryPoint
{
    public static void Init()
    {
        ThreadUtil.Init();
        FileSystem.Init();
    }

    /// <summary>Runs what other threads have still handed over, and saves what has changed even if that fails.</summary>
    public static void Term()
    {
        Log.Info("EntryPoint.TermImpl() started");
        try
        {
            FileSystem.Term();
            ThreadUtil.Term();
        }
        finally
        {
            PlayerPrefs.SaveAndWait();
        }
        Log.Info("EntryPoint.TermImpl() finished");
    }
}
