using System.Collections.Frozen;
using System.Text.Json;
using KX.Engine;
using Server.Store;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Delivers letters from one player to another. The calls of the two players never wait for each other.</summary>
public static class Post
{
    /// <summary>At this number of waiting letters, a player's mailbox counts as full.</summary>
    private const int Most = 100;

    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    private static readonly Lazy<FrozenDictionary<string, Type>> kinds
        = new(() => typeof(Letter).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Letter))).ToFrozenDictionary(type => type.Name));

    /// <summary>Sends a letter once the call has succeeded. Letters to players who have left the server are dropped.</summary>
    public static void Send(this Turn turn, long receiver, Letter letter)
    {
        if (!turn.TrySend(receiver, letter)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Too many letters wait for them", ErrorKey.TooManyLetters);
    }

    /// <inheritdoc cref="Send"/>
    /// <returns>False if too many letters already wait for the receiver.</returns>
    public static bool TrySend(this Turn turn, long receiver, Letter letter)
    {
        var letters = turn.person.letters;
        // letters that are sent while other letters are opened ignore the limit, since nobody could be told of a refusal
        if (letters.waiting.Length == 0
            && turn.server.people.CountLetters(receiver).GetBlocking() + letters.sent.Count(other => other.receiver == receiver) >= Most)
            return false;
        turn.SendAnyway(receiver, letter);
        return true;
    }

    /// <summary>
    /// Sends a letter even if the receiver's mailbox is full. This is only for letters that must not get lost, and of which nobody can send many.
    /// </summary>
    public static void SendAnyway(this Turn turn, long receiver, Letter letter)
    {
        if (turn.server.people.Read(receiver).GetBlocking() is not { keys.Count: > 0 }) return;
        var letters = turn.person.letters;
        letters.lastSent = Math.Max(letters.lastSent + 1, turn.server.clock.GetDate() * 1000);
        letters.sent.Add(new(receiver, turn.person.id, letters.lastSent, letter.GetType().Name,
            JsonSerializer.Serialize(letter, letter.GetType(), format)));
        turn.person.hasChanged = true;
    }

    /// <summary>Opens all letters that wait for the player. Those of an unknown kind are left for a newer version of the program.</summary>
    /// <exception cref="BadLetterException">A letter couldn't be opened. The changes that it has made until then mustn't be saved.</exception>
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

/// <summary>The state of a player's letters.</summary>
public sealed class Letters
{
    /// <summary>
    /// The highest number of the letters that the player has sent, and of those that they have opened. When a damaged file is repaired, these numbers
    /// show which letters still have to be delivered.
    /// </summary>
    public long lastSent, lastOpened;

    // These letters aren't part of the document, since the store has a table for them. When the person is saved, the opened letters are removed
    // there, and the sent ones are added.
    internal StoredLetter[] waiting = [];
    internal readonly List<StoredLetter> opened = [], sent = [];
}

/// <summary>A letter can't be opened. The call is repeated without it, as if it had never come.</summary>
internal sealed class BadLetterException(StoredLetter letter, Exception fault) : Exception("A letter can't be opened", fault)
{
    public readonly StoredLetter letter = letter;
}
