using System.Collections.Concurrent;
using Server.People;

namespace Server.Accounts;

/// <summary>
/// Remembers whose tokens have come lately, so that no call has to ask the store for it. Each token is only ever one person's; whether it still holds
/// stands in their document.
/// </summary>
internal sealed class KnownTokens(Everybody people)
{
    /// <summary>How many tokens are remembered before all are forgotten. More people are never online together.</summary>
    private const int Many = 20_000;

    private readonly ConcurrentDictionary<string, long> owners = new();

    /// <param name="token">The <see cref="Key"/> of the token.</param>
    public async ValueTask<long?> FindOwner(string token)
    {
        if (owners.TryGetValue(token, out var owner)) return owner;
        var found = await people.Find(token);
        if (owners.Count >= Many) owners.Clear();
        if (found is { } id) owners[token] = id;
        return found;
    }

    /// <summary>Forgets a token that has ended.</summary>
    public void Forget(string token) => owners.TryRemove(token, out _);
}
