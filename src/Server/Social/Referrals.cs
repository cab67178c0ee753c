using System.Security.Cryptography;
using Server.People;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Counts whom people bring by their links. Only somebody new counts, for one person, and not from the machine or the house in which that person has
/// asked for their link last: a second account of one's own is no friend. To be counted they have to fight battles that are fought in earnest.
/// </summary>
internal static class Referrals
{
    /// <summary>The code in a person's link. A new one ends the old one.</summary>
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

    /// <summary>The person has come by a link.</summary>
    /// <returns>The number of the person whose link it is.</returns>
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

    /// <summary>The person has fought a battle.</summary>
    public static void Count(Turn turn)
    {
        if (turn.person.guide is not { isTold: false } guide || ++guide.battles < turn.economy.company.battles) return;
        guide.isTold = turn.TrySend(guide.id, new NewcomerNews { from = turn.person.id, stays = true });
    }
}

/// <summary>Whoever has brought a person to the server.</summary>
public sealed class Guide
{
    public long id;

    /// <summary>How many battles the person has fought since.</summary>
    public int battles;

    /// <summary>Whoever has brought them knows that they stay.</summary>
    public bool isTold;
}

/// <summary>Somebody whom a person has brought to the server by their link.</summary>
public sealed class Newcomer
{
    public long id;

    /// <summary>Whether the newcomer has fought enough battles to count.</summary>
    public bool stays;
}

/// <summary>Somebody has come by the receiver's link, or stays.</summary>
public sealed class NewcomerNews : Letter
{
    /// <summary>How many can be remembered. The earliest are forgotten, but for those who stay.</summary>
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
