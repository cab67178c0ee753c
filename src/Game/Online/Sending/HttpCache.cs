using KX.Engine;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Lets several parts of the game that want to know the same share one question, and keeps the replies to a few large ones for a while. It is only
/// for calls that only read: two purchases are two, however alike.
/// </summary>
public sealed class HttpCache
{
    private readonly Dictionary<Question, Item> items = [];

    public Task<Reply> Do(Question question, Func<Task<Reply>> ask)
    {
        foreach (var (known, item) in items)
            if (!item.isUnderway && !item.isGood) items.Remove(known);
        if (items.TryGetValue(question, out var same)) return same.reply;
        var reply = ask();
        items[question] = new(reply, Frame.RealTime + question.call.lifetime);
        return reply;
    }

    /// <summary>Forgets a question that the server couldn't answer, so that the next one who asks reaches it.</summary>
    public void Forget(Question question) => items.Remove(question);

    /// <summary>Forgets the kept replies to a call, since something has happened that they don't know.</summary>
    public void InvalidateCache(Call call)
    {
        foreach (var question in items.Keys)
            if (question.call == call) items.Remove(question);
    }

    private readonly record struct Item(Task<Reply> reply, double end)
    {
        public bool isUnderway => !reply.IsCompleted;
        public bool isGood => reply.Result.text != null && Frame.RealTime < end;
    }
}
