using System.Security.Cryptography;
using Server.People;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Counts the new players who have joined by a player's link and then fought some battles. Players don't count if they open the link at the network
/// address from which the inviter last requested it, since they may be the inviter's second accounts.
/// </summary>
internal static class Referrals
{
    /// <summary>The code in the link by which a player invites others. A new code replaces the old one.</summary>
    public static string GetCode(Turn turn, Visitor visitor, bool isNew)
    {
        var person = turn.person;
        person.linkPlace = Key.OfPlace($"{person.id}", visitor.address);
        if (!isNew && person.keys.Find(Key.IsLink) is { } key) return Key.GetLink(key);
        var code = $"{RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000)}{RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000)}";
        person.keys.RemoveAll(Key.IsLink);
        person.keys.Add(Key.OfLink(code));
        return code;
    }

    /// <summary>Called when a player has opened a link.</summary>
    /// <returns>The id of the player whose link it is.</returns>
    public static async Task<long> Follow(Turn turn, Visitor visitor, string code)
    {
        var (person, people) = (turn.person, turn.server.people);
        if (await people.Find(Key.OfLink(code)) is not { } host)
            throw new Refusal(ErrorCode.NOT_FOUND, "This link leads to nobody", ErrorKey.NoPlayer);
        var isNew = person is { guide: null, lastMatch: 0 } && host != person.id;
        if (isNew && (await people.Read(host))!.linkPlace != Key.OfPlace($"{host}", visitor.address)
            && turn.TrySend(host, new NewcomerNews { from = person.id }))
            person.guide = new() { id = host };
        return host;
    }

    /// <summary>
    /// Counts a battle if the player has joined by somebody's link. Campaign victories that the server can't replay have a duration of 0. They don't
    /// count, since anybody could claim enough of them for a second account.
    /// </summary>
    public static void Count(Turn turn, HistoryListTO.HistoryItem match)
    {
        if (match.GetTime() == 0) return;
        if (turn.person.guide is not { isTold: false } guide || ++guide.battles < turn.economy.company.battles) return;
        guide.isTold = turn.TrySend(guide.id, new NewcomerNews { from = turn.person.id, stays = true });
    }
}

/// <summary>The player by whose link another one has joined.</summary>
public sealed class Guide
{
    public long id;

    /// <summary>How many battles of the new player have been counted.</summary>
    public int battles;

    /// <summary>Whether the inviter was told that the new player has fought enough battles to count.</summary>
    public bool isTold;
}

/// <summary>A player who has joined by the link of another one.</summary>
public sealed class Newcomer
{
    public long id;

    /// <summary>Whether they have fought enough battles to count.</summary>
    public bool stays;
}

/// <summary>Tells a player that somebody has joined by their link, or has now fought enough battles to count.</summary>
public sealed class NewcomerNews : Letter
{
    /// <summary>With this many stored newcomers, a further one replaces the earliest of those who don't count yet.</summary>
    private const int Most = 100;

    public long from;
    public bool stays;

    public override void Open(Turn turn)
    {
        var brought = turn.person.brought;
        if (brought.Find(friend => friend.id == from) is not { } newcomer)
        {
            if (brought.Count >= Most && brought.Find(friend => !friend.stays) is { } earliest) brought.Remove(earliest);
            brought.Add(newcomer = new() { id = from });
        }
        newcomer.stays |= stays;
        turn.Honour();
    }
}
