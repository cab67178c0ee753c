using System.Data.Common;
using KX.Engine;

namespace Server;

/// <summary>For work that goes on while nobody waits for it.</summary>
internal static class Background
{
    private static readonly TimeSpan betweenTries = TimeSpan.FromSeconds(1);
    private static readonly Backlog backlog = new(Log.Warning, () => Environment.TickCount64);

    /// <summary>Writes into the log what goes wrong in work for which nobody waits. Nobody else would hear of it.</summary>
    /// <param name="text">What a fault means.</param>
    public static void LogFaults(this Task work, string text) => work.ContinueWith(failed => Log.Error(text, failed.Exception!.GetBaseException()),
        default, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.Default);

    /// <summary>Tries again each second as long as something can't be saved: a disk can be full for a while, and a database away.</summary>
    /// <param name="end">From then on a fault is final.</param>
    public static async Task Insist(Func<Task> save, CancellationToken end = default)
    {
        var isWaiting = false;
        try
        {
            while (!await Try()) await Task.WhenAny(Task.Delay(betweenTries, end));
        }
        finally
        {
            if (isWaiting) backlog.Remove();
        }

        async Task<bool> Try()
        {
            try
            {
                await save();
                return true;
            }
            catch (Exception error) when (IsForNow(error) && !end.IsCancellationRequested)
            {
                backlog.Note(error, isNew: !isWaiting);
                isWaiting = true;
                return false;
            }
        }
    }

    /// <summary>Whether the same work can succeed later. A fault with an SQL state comes from a database that was reached, and refuses it.</summary>
    public static bool IsForNow(Exception error) => error is IOException or DbException { SqlState: null };
}
