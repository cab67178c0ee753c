namespace Server.Store;

/// <summary>
/// Waits for reads from the store in synchronous code, such as game rules. This blocks the thread, so asynchronous code on the way to the store must
/// not continue on it, and has to use <see cref="ValueTask{T}.ConfigureAwait"/>.
/// </summary>
internal static class BlockingReads
{
    public static T GetBlocking<T>(this ValueTask<T> task) => task.IsCompletedSuccessfully ? task.Result : task.AsTask().GetAwaiter().GetResult();
}
