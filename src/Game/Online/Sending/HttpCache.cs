using KX.Engine;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Lets several parts of the game share one request for the same data. Replies to calls with a <see cref="Call.lifetime"/> are also cached for that
/// time. Only for calls that read data: two equal purchases must remain two.
/// </summary>
public sealed class HttpCache
{
    private readonly Dictionary<OutgoingRequest, Item> items = [];

    public Task<Reply> Do(OutgoingRequest request, Func<Task<Reply>> ask)
    {
        foreach (var (known, item) in items)
            if (!item.isPending && !item.isValid) items.Remove(known);
        if (items.TryGetValue(request, out var same)) return same.reply;
        var reply = ask();
        items[request] = new(reply, Frame.RealTime + request.call.lifetime);
        return reply;
    }

    /// <summary>Removes the cached reply to a request, so that the next request is sent to the server again.</summary>
    public void Forget(OutgoingRequest request) => items.Remove(request);

    /// <summary>Removes the cached replies to a call, so that the next request is sent to the server again.</summary>
    public void InvalidateCache(Call call)
    {
        foreach (var request in items.Keys)
            if (request.call == call) items.Remove(request);
    }

    private readonly record struct Item(Task<Reply> reply, double end)
    {
        public bool isPending => !reply.IsCompleted;
        public bool isValid => reply.Result.text != null && Frame.RealTime < end;
    }
}
