using System.Data.Common;
using KX.Engine;

namespace Server;

/// <summary>Helpers that log the errors of tasks, or repeat failed ones.</summary>
internal static class Background
{
    private static readonly TimeSpan betweenTries = TimeSpan.FromSeconds(1);
    private static readonly SaveBacklog backlog = new(Log.Warning, () => Environment.TickCount64);

    /// <summary>Logs the exception of a task for which nobody waits. Otherwise it would be lost.</summary>
    /// <param name="text">What a failure means, for the log.</param>
    public static void LogErrors(this Task work, string text) => work.ContinueWith(failed => Log.Error(text, failed.Exception!.GetBaseException()),
        default, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.Default);

    /// <summary>
    /// Saves something. If an error can pass by itself, such as a full disk or an unavailable database, it tries again each second.
    /// </summary>
    /// <param name="end">Once this is cancelled, the next error is final.</param>
    public static async Task RetryUntilSaved(Func<Task> save, CancellationToken end = default)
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
            catch (Exception error) when (IsTransient(error) && !end.IsCancellationRequested)
            {
                backlog.OnFailed(error, isNew: !isWaiting);
                isWaiting = true;
                return false;
            }
        }
    }

    /// <summary>
    /// Whether the same work can succeed later. An error with an SQL state comes from a database that was reached, and has refused the work.
    /// </summary>
    public static bool IsTransient(Exception error) => error is IOException or DbException { SqlState: null };
}
