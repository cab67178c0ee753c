using System.Collections.Frozen;
using System.Text.Json;
using KX.Engine;
using Server.Store;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Delivers letters from one player to another. The calls of the two players never wait for each other.</summary>
public static class LetterDelivery
{
    /// <summary>At this number of waiting letters, a player's mailbox counts as full.</summary>
    private const int MaxWaiting = 100;

    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    private static readonly Lazy<FrozenDictionary<string, Type>> kinds
        = new(() => typeof(Letter).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Letter))).ToFrozenDictionary(type => type.Name));

    /// <summary>Sends a letter once the call has succeeded. Letters to players who have left the server are dropped.</summary>
    public static void Send(this CallContext context, long receiver, Letter letter)
    {
        if (!context.TrySend(receiver, letter))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Too many unopened letters wait for the other player", ErrorKey.TooManyLetters);
    }

    /// <inheritdoc cref="Send"/>
    /// <returns>False if too many letters already wait for the receiver.</returns>
    public static bool TrySend(this CallContext context, long receiver, Letter letter)
    {
        var mailbox = context.person.letters;
        // letters that are sent while other letters are opened ignore the limit, since nobody could be told of a refusal
        if (mailbox.waiting.Length == 0
            && context.server.players.CountLetters(receiver).GetBlocking() + mailbox.sent.Count(other => other.receiver == receiver) >= MaxWaiting)
            return false;
        context.SendAnyway(receiver, letter);
        return true;
    }

    /// <summary>
    /// Sends a letter even if the receiver's mailbox is full. This is only for letters that must not get lost, and of which nobody can send many.
    /// </summary>
    public static void SendAnyway(this CallContext context, long receiver, Letter letter)
    {
        if (context.server.players.Read(receiver).GetBlocking() is not { keys.Count: > 0 }) return;
        var mailbox = context.person.letters;
        mailbox.lastSent = Math.Max(mailbox.lastSent + 1, context.server.clock.GetUnixTime() * 1000);
        mailbox.sent.Add(new(receiver, context.person.id, mailbox.lastSent, letter.GetType().Name,
            JsonSerializer.Serialize(letter, letter.GetType(), format)));
        context.person.hasChanged = true;
    }

    /// <summary>Opens all letters that wait for the player. Those of an unknown kind are left for a newer version of the program.</summary>
    /// <exception cref="BadLetterException">A letter couldn't be opened. The changes that it has made until then mustn't be saved.</exception>
    internal static void OpenLetters(this CallContext context)
    {
        var mailbox = context.person.letters;
        foreach (var letter in mailbox.waiting)
        {
            if (!kinds.Value.TryGetValue(letter.kind, out var kind)) continue;
            try
            {
                ((Letter)JsonSerializer.Deserialize(letter.text, kind, format)!).Open(context);
            }
            catch (Exception error)
            {
                throw new BadLetterException(letter, error);
            }
            mailbox.opened.Add(letter);
            mailbox.lastOpened = Math.Max(mailbox.lastOpened, letter.number);
            context.person.hasChanged = true;
        }
        mailbox.waiting = [];
    }
}

/// <summary>The state of a player's letters.</summary>
public sealed class Mailbox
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
internal sealed class BadLetterException(StoredLetter letter, Exception error) : Exception("A letter can't be applied", error)
{
    public readonly StoredLetter letter = letter;
}
