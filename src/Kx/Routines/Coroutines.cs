using System.Collections;
using KX.Engine;

namespace KX;

/// <summary>
/// Steps routines once per frame, after all updates. What they yield means nothing here: every yield waits for
/// the next pass. A tag lets all routines of one object be stopped together.
/// </summary>
public sealed partial class Coroutines : EngineObject
{
    public static readonly Coroutines instance = new();

    private readonly List<Item> list = [];

    private Coroutines() { }

    /// <summary>Runs the first step at once. Returns the routine, to stop it with.</summary>
    public static IEnumerator Run(IEnumerator coroutine, EngineObject? tag = null)
    {
        if (coroutine.MoveNext()) instance.list.Add(new Item(coroutine, Exists(tag) ? tag.InstanceId : 0));
        return coroutine;
    }

    public static void Stop(IEnumerator? coroutine)
        => instance.list.Find(item => item.routine == coroutine && !item.ended)?.Stop();

    /// <summary>Also stops what the object runs on the <see cref="RoutineRunner"/>.</summary>
    public static void StopAll(EngineObject? tag)
    {
        if (tag == null) return;
        RoutineRunner.StopAll(tag);
        foreach (var item in instance.list)
            if (item.tag == tag.InstanceId) item.Stop();
    }

    /// <summary>Stops every routine started here. Calls queued for the next frame stay.</summary>
    public static void StopAll()
    {
        RoutineRunner.StopAll(instance);
        foreach (var item in instance.list) item.Stop();
    }

    /// <summary>
    /// The frame loop calls this once per frame, after all updates and the <see cref="RoutineRunner"/>.
    /// An error in a routine ends it and the pass; the others go on in the next.
    /// </summary>
    public void LateUpdate()
    {
        // By position, since a step may start further routines; those it stops are only marked meanwhile.
        for (var i = 0; i < list.Count; i++) list[i].Step();
        list.RemoveAll(item => item.ended);
        CallQueuedDelegates();
    }

    private sealed class Item(IEnumerator routine, int tag)
    {
        public readonly IEnumerator routine = routine;

        /// <summary>The tag's instance id, or 0.</summary>
        public readonly int tag = tag;

        public bool ended { get; private set; }

        public void Stop() => ended = true;

        public void Step()
        {
            if (ended) return;
            var goesOn = false;
            try
            {
                goesOn = routine.MoveNext();
            }
            finally
            {
                if (!goesOn) Stop();
            }
        }
    }
}
