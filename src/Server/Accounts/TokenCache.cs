using System.Collections.Concurrent;
using Server.People;

namespace Server.Accounts;

/// <summary>
/// A cache of the owners of recently used tokens, which saves a query for each call. A token never changes its owner. Whether it is still valid is
/// stored in the owner's document.
/// </summary>
internal sealed class TokenCache(PlayerRepository players)
{
    /// <summary>The cache is cleared at this size, so that it doesn't grow forever.</summary>
    private const int Capacity = 20_000;

    private readonly ConcurrentDictionary<string, long> owners = new();

    /// <param name="token">The <see cref="Key"/> of the token.</param>
    public async ValueTask<long?> FindOwner(string token)
    {
        if (owners.TryGetValue(token, out var owner)) return owner;
        var found = await players.Find(token);
        if (owners.Count >= Capacity) owners.Clear();
        if (found is { } id) owners[token] = id;
        return found;
    }

    /// <summary>Removes a token that isn't valid any more.</summary>
    public void Remove(string token) => owners.TryRemove(token, out _);
}
