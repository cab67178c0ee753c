namespace Server.Web;

/// <summary>
/// The memory for texts that are on their way. They take it for as long as a caller likes to send or read them, so there is only so much room for
/// all, and for those from one address. Nobody uses it up for others, also not in a school: what takes too long ends, and makes room for the next.
/// </summary>
internal sealed class TextBudget
{
    /// <summary>How many characters there is room for.</summary>
    private const long Most = 192_000_000, MostAtOneAddress = 64_000_000;

    /// <summary>How many milliseconds an answer has before it can end for others. Games wait longer only for all that an owner has changed.</summary>
    private const long LongestAnswer = 30_000;

    private readonly Dictionary<string, Place> places = [];
    private long total;

    /// <summary>Takes room for a text.</summary>
    /// <param name="isAnswer">
    /// Whether it is an answer. That is there as a whole, so it ends for others only when nobody waits for it any more.
    /// </param>
    /// <param name="end">Ends the text.</param>
    /// <returns>Dispose it when the text has arrived. Null if there is no room.</returns>
    public IDisposable? TryEnter(string address, long characters, bool isAnswer, Action end)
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

    private bool HasRoom(Text next) => total + next.characters <= Most && !IsFull(next);

    /// <summary>Whether there is no room left for those who come from the same address.</summary>
    private bool IsFull(Text next) => (places.GetValueOrDefault(next.address)?.characters ?? 0) + next.characters > MostAtOneAddress;

    /// <summary>
    /// The oldest text that can end for the next one: at the address that takes most room, unless only one at the same address helps.
    /// </summary>
    private Text? FindLate(Text next)
    {
        IEnumerable<Place> crowded = IsFull(next) ? [places[next.address]] : places.Values.OrderByDescending(place => place.characters);
        return crowded.Select(place => place.texts.Find(text => text.safeUntil < Environment.TickCount64)).FirstOrDefault(text => text != null);
    }

    private void Add(Text text)
    {
        if (!places.TryGetValue(text.address, out var place)) places.Add(text.address, place = new());
        place.texts.Add(text);
        place.characters += text.characters;
        total += text.characters;
    }

    private void Remove(Text text)
    {
        if (!places.TryGetValue(text.address, out var place) || !place.texts.Remove(text)) return;
        place.characters -= text.characters;
        total -= text.characters;
        if (place.texts.Count == 0) places.Remove(text.address);
    }

    private sealed class Place
    {
        public readonly List<Text> texts = [];
        public long characters;
    }

    private sealed class Text(TextBudget budget, string address, long characters, long safeUntil, Action end) : IDisposable
    {
        public readonly string address = address;
        public readonly long characters = characters, safeUntil = safeUntil;
        public readonly Action end = end;

        public void Dispose()
        {
            lock (budget.places) budget.Remove(this);
        }
    }
}
