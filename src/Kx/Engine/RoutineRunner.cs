using System.Collections;

namespace KX.Engine;

/// <summary>
/// Runs routines that belong to an engine object and end with it. The frame loop calls <see cref="Step"/>
/// once per frame, after all updates and before the late ones.
/// </summary>
public static class RoutineRunner
{
    private static readonly List<Routine> routines = [];

    /// <summary>Runs the first step at once.</summary>
    public static Routine Start(IEnumerator steps, EngineObject host)
    {
        var routine = new Routine(steps, host);
        routines.Add(routine);
        routine.Step();
        return routine;
    }

    public static void StopAll(EngineObject host)
    {
        foreach (var routine in routines)
            if (routine.IsOn(host)) routine.Stop();
    }

    public static void Step()
    {
        // By position, since a step may start further routines.
        for (var i = 0; i < routines.Count; i++) routines[i].Step();
        routines.RemoveAll(routine => !routine.keepWaiting);
    }
}
