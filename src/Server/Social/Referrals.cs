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
    public static string GetCode(CallContext context, CallOrigin callOrigin, bool isNew)
    {
        var person = context.person;
        person.linkPlace = Key.OfAddress($"{person.id}", callOrigin.address);
        if (!isNew && person.keys.Find(Key.IsLink) is { } key) return Key.GetLink(key);
        var code = $"{RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000)}{RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000)}";
        person.keys.RemoveAll(Key.IsLink);
        person.keys.Add(Key.OfLink(code));
        return code;
    }

    /// <summary>Called when a player has opened a link.</summary>
    /// <returns>The id of the player whose link it is.</returns>
    public static async Task<long> Follow(CallContext context, CallOrigin callOrigin, string code)
    {
        var (person, players) = (context.person, context.server.players);
        if (await players.Find(Key.OfLink(code)) is not { } host)
            throw new RefusedException(ErrorCode.NOT_FOUND, "The link belongs to no player", ErrorKey.NoPlayer);
        var isNew = person is { guide: null, lastMatch: 0 } && host != person.id;
        if (isNew && (await players.Read(host))!.linkPlace != Key.OfAddress($"{host}", callOrigin.address)
            && context.TrySend(host, new NewcomerNews { from = person.id }))
            person.guide = new() { id = host };
        return host;
    }

    /// <summary>
    /// Counts a battle if the player has joined by somebody's link. Campaign victories that the server can't replay have a duration of 0. They don't
    /// count, since anybody could claim enough of them for a second account.
    /// </summary>
    public static void Count(CallContext context, HistoryListTO.HistoryItem match)
    {
        if (match.GetTime() == 0) return;
        if (context.person.guide is not { isTold: false } referrer || ++referrer.battles < context.economy.company.battles) return;
        referrer.isTold = context.TrySend(referrer.id, new NewcomerNews { from = context.person.id, stays = true });
    }
}

/// <summary>The player by whose link another one has joined.</summary>
public sealed class Referrer
{
    public long id;

    /// <summary>How many battles of the new player have been counted.</summary>
    public int battles;

    /// <summary>Whether the inviter was told that the new player has fought enough battles to count.</summary>
    public bool isTold;
}

/// <summary>A player who has joined by the link of another one.</summary>
public sealed class ReferredPlayer
{
    public long id;

    /// <summary>Whether they have fought enough battles to count.</summary>
    public bool stays;
}

/// <summary>Tells a player that somebody has joined by their link, or has now fought enough battles to count.</summary>
public sealed class NewcomerNews : Letter
{
    /// <summary>With this many stored newcomers, a further one replaces the earliest of those who don't count yet.</summary>
    private const int MaxNewcomers = 100;

    public long from;
    public bool stays;

    public override void Open(CallContext context)
    {
        var brought = context.person.brought;
        if (brought.Find(friend => friend.id == from) is not { } referredPlayer)
        {
            if (brought.Count >= MaxNewcomers && brought.Find(friend => !friend.stays) is { } earliest) brought.Remove(earliest);
            brought.Add(referredPlayer = new() { id = from });
        }
        referredPlayer.stays |= stays;
        context.AwardTrophies();
    }
}
