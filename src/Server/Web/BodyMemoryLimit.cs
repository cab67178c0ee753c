namespace Server.Web;

/// <summary>
/// Limits the memory for texts that are being sent or received, in total and for each address. When a limit is reached, older texts can be cancelled
/// to make room for the next one.
/// </summary>
internal sealed class BodyMemoryLimit
{
    /// <summary>The maximum number of characters.</summary>
    private const long MaxTotal = 192_000_000, MaxPerAddress = 64_000_000;

    /// <summary>For how many milliseconds an answer can't be cancelled to make room for others. Clients give up most calls after this time.</summary>
    private const long LongestAnswer = 30_000;

    private readonly Dictionary<string, AddressUsage> places = [];
    private long total;

    /// <summary>Reserves room for a text.</summary>
    /// <param name="isAnswer">
    /// Whether the text is an answer, which can't be cancelled before <see cref="LongestAnswer"/> has passed. The text of a call can be cancelled at
    /// any time.
    /// </param>
    /// <param name="end">Cancels the text.</param>
    /// <returns>The reserved room, to be disposed when the text has been sent or received. Null if there is no room.</returns>
    public IDisposable? TryReserve(string address, long characters, bool isAnswer, Action end)
    {
        var text = new Text(this, address, characters, isAnswer ? Environment.TickCount64 + LongestAnswer : 0, end);
        var late = new List<Text>();
        bool hasRoom;
        lock (places)
        {
            while (!HasRoom(text) && FindLate(text) is { } next)
            {
                Remove(next);
                late.Add(next);
            }
            hasRoom = HasRoom(text);
            if (hasRoom) Add(text);
        }
        foreach (var other in late) other.end();
        return hasRoom ? text : null;
    }

    private bool HasRoom(Text next) => total + next.characters <= MaxTotal && !IsFull(next);

    /// <summary>Whether this text would exceed the limit of its address.</summary>
    private bool IsFull(Text next) => (places.GetValueOrDefault(next.address)?.characters ?? 0) + next.characters > MaxPerAddress;

    /// <summary>Finds a text that can be cancelled to make room for the next one. Null if there is none.</summary>
    private Text? FindLate(Text next)
    {
        IEnumerable<AddressUsage> crowded = IsFull(next) ? [places[next.address]] : places.Values.OrderByDescending(entry => entry.characters);
        return crowded.Select(entry => entry.texts.Find(text => text.safeUntil < Environment.TickCount64)).FirstOrDefault(text => text != null);
    }

    private void Add(Text text)
    {
        if (!places.TryGetValue(text.address, out var entry)) places.Add(text.address, entry = new());
        entry.texts.Add(text);
        entry.characters += text.characters;
        total += text.characters;
    }

    private void Remove(Text text)
    {
        if (!places.TryGetValue(text.address, out var entry) || !entry.texts.Remove(text)) return;
        entry.characters -= text.characters;
        total -= text.characters;
        if (entry.texts.Count == 0) places.Remove(text.address);
    }

    private sealed class AddressUsage
    {
        public readonly List<Text> texts = [];
        public long characters;
    }

    private sealed class Text(BodyMemoryLimit memoryLimit, string address, long characters, long safeUntil, Action end) : IDisposable
    {
        public readonly string address = address;
        public readonly long characters = characters, safeUntil = safeUntil;
        public readonly Action end = end;

        public void Dispose()
        {
            lock (memoryLimit.places) memoryLimit.Remove(this);
        }
    }
}
