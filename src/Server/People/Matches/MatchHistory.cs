using System.IO.Compression;
using System.Text;
using KX.Engine;
using Server.Store;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The matches that people have played here, so that they can look at them again.</summary>
public sealed class MatchHistory(IStore store, PlayerRepository players)
{
    /// <summary>For how long the server tries to save a match, which it keeps in memory meanwhile.</summary>
    private static readonly TimeSpan saveTimeout = TimeSpan.FromHours(1);

    /// <summary>
    /// The longest time that players wait for the message about their rewards while the match is being saved. Saving continues after that.
    /// </summary>
    private static readonly TimeSpan rewardTimeout = TimeSpan.FromSeconds(30);

    /// <summary>Reads one match at a time, since a match on a large custom map takes long and needs much memory.</summary>
    private readonly WorkQueue workQueue = new(maxParallel: 1);

    /// <summary>
    /// Lets <see cref="Find"/> and <see cref="FindGame"/> read only one match at a time for each network address, so that many calls from one address
    /// don't hold up those from others.
    /// </summary>
    private readonly KeyLocks<string> addresses = new();

    /// <summary>Saves a match. If that fails, it is tried again for a while.</summary>
    /// <param name="beatenRating">The highest rating that was beaten; null for custom matches, and if nobody has won.</param>
    public async Task Add(HistoryItem match, GameHistoryTO game, int? beatenRating = null)
    {
        long[] people = [.. match.players!.Select(player => player.userInfo!.userId).Where(id => id > 0 && LocalGuestId.GetChannel(id) == 0)];
        var recorded = new RecordedMatch(match.matchId, people, Pack(match), Pack(game)) { time = match.endBattleTime, beatenRating = beatenRating };
        var saving = Background.RetryUntilSaved(() => store.Write(recorded), new CancellationTokenSource(saveTimeout).Token);
        saving.LogErrors($"Match {match.matchId} couldn't be saved, so it has no replay");
        if (await Task.WhenAny(saving, Task.Delay(rewardTimeout)) != saving)
            Log.Warning($"Match {match.matchId} can't be saved yet, and is tried again");
    }

    /// <summary>A player's last matches, the newest first.</summary>
    public async ValueTask<HistoryItem[]> Of(long person) => await ReadHeaders(await store.ReadMatches(person));

    /// <summary>The best matches of the last seven days, ordered by the highest rating that was beaten in them.</summary>
    public async ValueTask<HistoryItem[]> GetBest(long now) => await ReadHeaders(await store.ReadBestMatches(now - RecordedMatch.bestMilliseconds));

    /// <param name="address">The network address of the caller.</param>
    public ValueTask<HistoryItem?> Find(long matchId, string address)
        => Read(address, async () => await store.FindMatch(matchId) is { } match ? await ReadHeader(match) : null);

    /// <inheritdoc cref="Find"/>
    public ValueTask<GameHistoryTO?> FindGame(long matchId, string address) => Read(address, () => ReadGame(matchId));

    private async ValueTask<T> Read<T>(string address, Func<Task<T>> read)
    {
        using var heldLock = await addresses.Enter(address);
        return await workQueue.Do(read);
    }

    private async Task<GameHistoryTO?> ReadGame(long matchId)
    {
        if (await store.FindMatch(matchId) is not { } match) return null;
        var game = Unpack<GameHistoryTO>(match.game);
        foreach (var player in game.match?.connectedPlayers ?? [])
            if (await IsDeleted(player.user.id))
                player.user = player.user with { name = "", premiumFlag = false, avatarIndex = 0, avatarBorderIndex = 0, customIcon = 0 };
        return game;
    }

    public Task DeletePlayer(long person) => store.DeleteMatches(person);

    private async ValueTask<HistoryItem[]> ReadHeaders(RecordedMatch[] matches)
    {
        var headers = new HistoryItem[matches.Length];
        for (var i = 0; i < matches.Length; i++) headers[i] = await ReadHeader(matches[i]);
        return headers;
    }

    /// <summary>Reads the result of a match, without the names and pictures of players who have deleted their accounts.</summary>
    private async ValueTask<HistoryItem> ReadHeader(RecordedMatch match)
    {
        var header = Unpack<HistoryItem>(match.header);
        foreach (var player in header.players ?? [])
            if (player.userInfo is { userId: > 0 } user && await IsDeleted(user.userId))
                player.userInfo = new() { userId = user.userId, leagueIndex = user.leagueIndex, hasLeft = true };
        return header;
    }

    /// <summary>Whether a player has deleted their account. For a guest at another player's machine, that player's account counts.</summary>
    private ValueTask<bool> IsDeleted(long player) => players.IsDeleted(LocalGuestId.GetPerson(player));

    private static byte[] Pack<T>(T record)
    {
        using var packed = new MemoryStream();
        using (var stream = new BrotliStream(packed, CompressionLevel.Optimal)) stream.Write(Encoding.ASCII.GetBytes(JSON.Serialize(record)));
        return packed.ToArray();
    }

    private static T Unpack<T>(byte[] data)
    {
        using var stream = new StreamReader(new BrotliStream(new MemoryStream(data), CompressionMode.Decompress), Encoding.ASCII);
        return JSON.Deserialize<T>(stream.ReadToEnd())!;
    }
}
