namespace Server.Web;

/// <summary>
/// Texts that are on their way. They take memory for as long as a caller likes to send or read them, so there is only so much room for them, and for
/// those from one address. Nobody uses that up for others, also not in a school: what takes too long ends, and makes room for the next.
/// </summary>
internal sealed class Underway
{
    /// <summary>In letters.</summary>
    private const long Most = 256_000_000, MostAtOneAddress = 64_000_000;

    /// <summary>In milliseconds. Games wait longer only for all that an owner has changed.</summary>
    private const long LongestAnswer = 30_000;

    private readonly Dictionary<string, Place> places = [];
    private long total;

    /// <param name="isAnswer">It is there as a whole, so it ends for others at the same address only when nobody waits for it any more.</param>
    /// <param name="end">Ends it.</param>
    /// <returns>Dispose it when the text has arrived. Null if there is no room.</returns>
    public IDisposable? TryEnter(string address, long letters, bool isAnswer, Action end)
    {
        var text = new Text(this, address, letters, isAnswer ? Environment.TickCount64 + LongestAnswer : 0, end);
        var ended = new List<Text>();
        lock (places)
        {
            while (FindCrowded(text) is { } crowded)
                if (crowded.texts.Find(other => other.address != address || other.safeUntil < Environment.TickCount64) is { } oldest)
                {
                    Remove(oldest);
                    ended.Add(oldest);
                }
                else
                {
                    text = null;
                    break;
                }
            if (text != null) Add(text);
        }
        foreach (var other in ended) other.end();
        return text;
    }

    /// <summary>Where something has to end first. None if there is room.</summary>
    private Place? FindCrowded(Text next)
        => places.GetValueOrDefault(next.address) is { } own && own.letters + next.letters > MostAtOneAddress ? own
            : total + next.letters > Most ? places.Values.MaxBy(place => place.letters) : null;

    private void Add(Text text)
    {
        if (!places.TryGetValue(text.address, out var place)) places.Add(text.address, place = new());
        place.texts.Add(text);
        place.letters += text.letters;
        total += text.letters;
    }

    private void Remove(Text text)
    {
        if (!places.TryGetValue(text.address, out var place) || !place.texts.Remove(text)) return;
        place.letters -= text.letters;
        total -= text.letters;
        if (place.texts.Count == 0) places.Remove(text.address);
    }

    private sealed class Place
    {
        public readonly List<Text> texts = [];
        public long letters;
    }

    private sealed class Text(Underway underway, string address, long letters, long safeUntil, Action end) : IDisposable
    {
        public readonly string address = address;
        public readonly long letters = letters, safeUntil = safeUntil;
        public readonly Action end = end;

        public void Dispose()
        {
            lock (underway.places) underway.Remove(this);
        }
    }
}
