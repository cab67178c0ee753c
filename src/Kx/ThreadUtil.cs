using System.Collections.Concurrent;

namespace KX;

/// <summary>
/// Runs tasks from other threads on the main thread, once per frame. The instance exists from <see cref="Init"/>, at the start of the program, to
/// <see cref="Term"/>, at its end.
/// </summary>
public sealed class ThreadUtil
{
    private readonly ConcurrentQueue<Action> tasks = new();
    private readonly Thread mainThread = Thread.CurrentThread;

    private ThreadUtil() { }

    public static ThreadUtil? instance { get; private set; }

    /// <summary>Makes the calling thread the main thread.</summary>
    public static void Init() => instance = new ThreadUtil();

    /// <summary>Runs the pending tasks, and removes the instance.</summary>
    public static void Term()
    {
        instance?.RunTasks();
        instance = null;
    }

    /// <summary>Called once per frame on the main thread.</summary>
    public void Update() => RunTasks();

    /// <summary>
    /// Runs a task on the main thread: at once if this is the main thread, otherwise in the next <see cref="Update"/>. Another thread waits for the
    /// task and gets its exception, unless <paramref name="async"/> is true.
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

    /// <summary>Runs all tasks, including tasks that are added meanwhile. After an exception, the remaining tasks wait for the next update.</summary>
    private void RunTasks()
    {
        while (tasks.TryDequeue(out var task)) task();
    }
}
