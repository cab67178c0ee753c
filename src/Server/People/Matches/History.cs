/*
 * Keeps each match in the store as two separately compressed JSON records, the header and the
 * game, so that a lookup unpacks only the one it needs. Pack and Unpack mirror each other: if only
 * one changes, stored matches can't be read any more.
 */
using System.IO.Compression;
using System.Text;
using KX.Engine;
using Server.Store;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The matches that people have played here, so that they can look at them again.</summary>
public sealed class History(IStore store)
{
    /// <summary>A full disk keeps nobody from what a match has brought.</summary>
    public async Task Add(HistoryItem match, GameHistoryTO game)
    {
        // Ids of zero or less are left out, so players 7, 0 and -3 give a match recorded for 7
        // alone.
        long[] people = [.. match.players!.Select(player => player.userInfo!.userId).Where(id => id > 0)];
        try
        {
            // Packing happens inside the try too, so its failure is also only logged.
            await store.Write(new RecordedMatch(match.matchId, people, Pack(match), Pack(game)));
        }
        catch (Exception error)
        {
            Log.Error($"Match {match.matchId} can't be recorded", error);
        }
    }

    /// <summary>The last ones, the newest first.</summary>
    public HistoryItem[] Of(long person) => Array.ConvertAll(store.ReadMatches(person), match => Unpack<HistoryItem>(match.header));

    public HistoryItem? Find(long matchId) => store.FindMatch(matchId) is { } match ? Unpack<HistoryItem>(match.header) : null;

    public GameHistoryTO? FindGame(long matchId) => store.FindMatch(matchId) is { } match ? Unpack<GameHistoryTO>(match.game) : null;

    public Task Forget(long person) => store.ForgetMatches(person);

    private static byte[] Pack<T>(T record)
    {
        using var packed = new MemoryStream();
        // Brotli writes its last bytes when disposed, so this must end before ToArray, which works
        // on a closed MemoryStream too.
        using (var stream = new BrotliStream(packed, CompressionLevel.Optimal)) stream.Write(Encoding.ASCII.GetBytes(JSON.Serialize(record)));
        return packed.ToArray();
    }

    private static T Unpack<T>(byte[] data)
    {
        using var stream = new StreamReader(new BrotliStream(new MemoryStream(data), CompressionMode.Decompress), Encoding.ASCII);
        return JSON.Deserialize<T>(stream.ReadToEnd())!;
    }
}
