using System.Collections.Frozen;
using System.Text.Json;
using KX.Engine;
using Server.Store;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Brings letters from one person to another. Neither call waits for the other.</summary>
public static class Post
{
    /// <summary>How many letters wait for one person at most.</summary>
    private const int Most = 100;

    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    private static readonly Lazy<FrozenDictionary<string, Type>> kinds
        = new(() => typeof(Letter).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Letter))).ToFrozenDictionary(type => type.Name));

    /// <summary>Sends a letter, which leaves when the call has gone well. One to somebody who has left the game is never read.</summary>
    public static void Send(this Turn turn, long receiver, Letter letter)
    {
        if (!turn.TrySend(receiver, letter)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Too many letters wait for them", ErrorKey.TooManyLetters);
    }

    /// <inheritdoc cref="Send"/>
    /// <returns>False if too many wait for them.</returns>
    public static bool TrySend(this Turn turn, long receiver, Letter letter)
    {
        var (people, letters) = (turn.server.people, turn.person.letters);
        if (people.Read(receiver).GetBlocking() is not { keys.Count: > 0 }) return true;
        // what is sent while letters are opened always finds room, since nobody is there to hear a refusal
        if (letters.waiting.Length == 0
            && people.CountLetters(receiver).GetBlocking() + letters.sent.Count(other => other.receiver == receiver) >= Most)
            return false;
        letters.lastSent = Math.Max(letters.lastSent + 1, turn.server.clock.GetDate() * 1000);
        letters.sent.Add(new(receiver, turn.person.id, letters.lastSent, letter.GetType().Name,
            JsonSerializer.Serialize(letter, letter.GetType(), format)));
        return turn.person.hasChanged = true;
    }

    /// <summary>Opens all letters that wait for the person. Those of a kind that only a newer version knows wait for that.</summary>
    /// <exception cref="BadLetterException">One has failed. What it has changed until then mustn't be saved.</exception>
    internal static void OpenLetters(this Turn turn)
    {
        var letters = turn.person.letters;
        foreach (var letter in letters.waiting)
        {
            if (!kinds.Value.TryGetValue(letter.kind, out var kind)) continue;
            try
            {
                ((Letter)JsonSerializer.Deserialize(letter.text, kind, format)!).Open(turn);
            }
            catch (Exception fault)
            {
                throw new BadLetterException(letter, fault);
            }
            letters.opened.Add(letter);
            letters.lastOpened = Math.Max(letters.lastOpened, letter.number);
            turn.person.hasChanged = true;
        }
        letters.waiting = [];
    }
}

/// <summary>How far somebody has come with their letters.</summary>
public sealed class Letters
{
    /// <summary>
    /// The highest number among those that they have sent, and among those that they have opened. A file that is mended from parts of different
    /// times knows by these which letters still count.
    /// </summary>
    public long lastSent, lastOpened;

    // The store has these in a table of their own. What a call has opened and sent changes there when the person is saved.
    internal StoredLetter[] waiting = [];
    internal readonly List<StoredLetter> opened = [], sent = [];
}

/// <summary>A letter can't be opened. The call goes on without it, as if it had never come.</summary>
internal sealed class BadLetterException(StoredLetter letter, Exception fault) : Exception("A letter can't be opened", fault)
{
    public readonly StoredLetter letter = letter;
}
