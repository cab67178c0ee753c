using System.Collections.Concurrent;

namespace KX;

/// <summary>
/// Brings work from other threads to the main thread, which runs it once per frame. Exists from
/// <see cref="Init"/>, before any such work begins, to <see cref="Term"/>, when the program ends.
/// </summary>
public sealed class ThreadUtil
{
    private readonly ConcurrentQueue<Action> tasks = new();
    private readonly Thread mainThread = Thread.CurrentThread;

    private ThreadUtil() { }

    public static ThreadUtil? instance { get; private set; }

    /// <summary>Makes the calling thread the main thread.</summary>
    public static void Init() => instance = new ThreadUtil();

    /// <summary>Runs what is still pending, and ends the queue.</summary>
    public static void Term()
    {
        instance?.RunTasks();
        instance = null;
    }

    /// <summary>Called once per frame on the main thread.</summary>
    public void Update() => RunTasks();

    /// <summary>
    /// On the main thread the task runs at once. Any other thread hands it over, and unless <paramref name="async"/>
    /// waits until it has run; if it fails, the waiting caller gets the error too.
    /// </summary>
    public void ExecuteOnMainThread(Action task, bool async)
    {
        if (Thread.CurrentThread == mainThread) task();
        else if (async) tasks.Enqueue(task);
        else RunAndWait(task);
    }

    private void RunAndWait(Action task)
    {
        var run = new Task(task);
        tasks.Enqueue(() =>
        {
            run.RunSynchronously();
            run.GetAwaiter().GetResult();
        });
        run.GetAwaiter().GetResult();
    }

    /// <summary>Runs all tasks, including those added meanwhile. An exception ends the pass; the remaining tasks wait for the next.</summary>
    private void RunTasks()
    {
        while (tasks.TryDequeue(out var task)) task();
    }
}
