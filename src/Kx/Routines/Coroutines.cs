using System.Collections;
using KX.Engine;

namespace KX;

/// <summary>Runs routines: work that is delayed, or spread over several frames. A routine with a host ends when the host is destroyed.</summary>
public static class Coroutines
{
    private static readonly List<Routine> routines = [];

    /// <summary>Runs the first step at once.</summary>
    public static Routine Run(IEnumerator steps, EngineObject? host = null)
    {
        var routine = new Routine(steps, host);
        routines.Add(routine);
        routine.Step();
        return routine;
    }

    /// <summary>Calls back after the updates of the next frame.</summary>
    public static Routine RunNextFrame(Action callback, EngineObject? host = null) => Run(CallAfter(null, callback), host);

    /// <summary>Calls back after some seconds of game time.</summary>
    public static Routine RunWaitSeconds(Action callback, float seconds, EngineObject? host = null)
        => Run(CallAfter(new WaitSeconds(seconds), callback), host);

    public static void StopAll(EngineObject host)
    {
        foreach (var routine in routines)
            if (routine.host == host) routine.Stop();
    }

    public static void StopAll()
    {
        foreach (var routine in routines) routine.Stop();
    }

    /// <summary>Called by the frame loop once per frame, between the updates and the late updates.</summary>
    public static void Step()
    {
        // By index, because a step may start further routines.
        for (var i = 0; i < routines.Count; i++) routines[i].Step();
        routines.RemoveAll(routine => !routine.keepWaiting);
    }

    private static IEnumerator CallAfter(WaitObject? wait, Action callback)
    {
        yield return wait;
        callback();
    }
}
