namespace Server.Battles;

/// <summary>
/// What has the same name happens one after the other, and keeps nothing else waiting. Several names can share a queue, so that only a few threads
/// wait for something slow, however many names there are.
/// </summary>
internal sealed class ActionQueues
{
    private readonly ActionQueue[] all = [.. Enumerable.Range(0, 16).Select(_ => new ActionQueue())];

    public ActionQueue this[string? name] => all[(uint)HashCode.Combine(name) % all.Length];

    /// <inheritdoc cref="ActionQueue.Finish"/>
    public Task Finish() => Task.WhenAll(all.Select(queue => queue.Finish()));
}
