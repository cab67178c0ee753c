namespace Server.Store;

/// <summary>
/// Blocking reads for synchronous code, such as game rules. All asynchronous code between this and the store has to use
/// <see cref="ValueTask{T}.ConfigureAwait"/>, or it could wait for the very thread that is blocked.
/// </summary>
internal static class BlockingReads
{
    public static T GetBlocking<T>(this ValueTask<T> task) => task.IsCompletedSuccessfully ? task.Result : task.AsTask().GetAwaiter().GetResult();
}
