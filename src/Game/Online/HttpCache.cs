using KX.Engine;

namespace VL2.Online;

/// <summary>
/// Lets several parts of the game that want to know the same share one question, and keeps the replies to a few large ones for a while.
/// Only for calls that change nothing: two purchases are two, however alike.
/// </summary>
public sealed class HttpCache
{
    /// <summary>Seconds for which replies stay good.</summary>
    private static readonly Dictionary<string, float> lifetimes = new() { ["v/board/heroes"] = 600, ["v/board/league"] = 600 };

    private readonly Dictionary<Question, Item> items = [];

    public Task<Reply> Do(Question question, Func<Task<Reply>> ask)
    {
        foreach (var (known, item) in items)
            if (!item.isUnderway && !item.isGood) items.Remove(known);
        if (items.TryGetValue(question, out var same)) return same.reply;
        var reply = ask();
        items[question] = new(reply, Frame.RealTime + lifetimes.GetValueOrDefault(question.path));
        return reply;
    }

    /// <summary>Something has happened that the kept replies to this call don't know.</summary>
    public void InvalidateCache(string path)
    {
        foreach (var question in items.Keys)
            if (question.path == path) items.Remove(question);
    }

    private readonly record struct Item(Task<Reply> reply, double end)
    {
        public bool isUnderway => !reply.IsCompleted;
        public bool isGood => reply.Result.text != null && Frame.RealTime < end;
    }
}
