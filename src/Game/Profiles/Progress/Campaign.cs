using KX;
using KX.Engine;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.ClientDataTO.CampaignTO;

namespace VL2.Profiles;

/// <summary>The player's progress in all campaigns, including victories that the server hasn't received yet.</summary>
/// <param name="getOwner">Returns the player's id on the server.</param>
public sealed class Campaign(BinDataRaw memory, Func<long> getOwner)
{
    // The beginnings of the keys for victories that the server hasn't received yet, and for the best times in seconds.
    private const string Waiting = "Campaign.Waiting", Score = "Campaign.Score.";

    private readonly Dictionary<int, int> completed = [];
    private SeasonTO[] seasons = [];
    private SkirmishTO[] skirmishes = [];
    private (string? text, CampaignGameTO[] games) waiting = (null, []);
    private long lastNumber;
    private long[] numbers = [];

    /// <summary>
    /// The key under which this machine stores the victories that the server hasn't received yet. They aren't part of <see cref="BinDataRaw"/>,
    /// because the recorded commands of a battle are too large for it.
    /// </summary>
    private string waitingKey => KeyOf(ServerIdentity.NameOf(getOwner()));

    public void SetData(ClientDataTO.CampaignTO? data)
    {
        completed.Clear();
        foreach (var item in data?.items ?? [])
            foreach (var mapId in item.mapIds ?? []) completed[mapId] = int.Max(item.stars, completed.GetValueOrDefault(mapId));
        seasons = data?.seasons ?? [];
        skirmishes = data?.skirmishes ?? [];
        lastNumber = long.Max(lastNumber, data?.lastNumber ?? 0);
        numbers = data?.numbers ?? [];
    }

    /// <summary>Whether so many victories wait for the server that it would reject another one.</summary>
    public bool isFull => GetItemsForSync().Length >= ClientDataTO.CampaignTO.NumbersAhead;

    /// <summary>The number of maps that the player has won, as far as the server knows.</summary>
    public int wonMaps => completed.Count;

    /// <summary>
    /// Chooses the random seed for a battle. The server provides several seeds, which are used in turn, so that a repeated battle has a different
    /// one.
    /// </summary>
    public long ChooseSeed()
    {
        long[] free = [.. numbers.Except(GetItemsForSync().Select(game => game.id)).Order()];
        return lastNumber = free.Length == 0 ? DrawNumber() : Array.Find(free, number => number > lastNumber) is > 0 and var next ? next : free[0];
    }

    /// <summary>Returns the highest difficulty at which the player has won a map; <see cref="AIComplexity.Any"/> if they haven't won it.</summary>
    public AIComplexity GetMaxCompletedComplexity(int mapId)
    {
        var waiting = GetItemsForSync().Where(game => game.game == mapId && game.skirmish == 0).Select(game => game.stars);
        return (AIComplexity)waiting.Append(completed.GetValueOrDefault(mapId)).Max();
    }

    /// <summary>Returns how many skirmishes the player has won at a place in a campaign's land.</summary>
    public int CountSkirmishes(int place)
    {
        var waiting = GetItemsForSync().Where(game => game.skirmish == place).Select(game => game.victories + 1);
        return waiting.Append(Array.Find(skirmishes, known => known.id == place)?.victories ?? 0).Max();
    }

    /// <summary>The player's best time on a map, in seconds; 0 if none is stored.</summary>
    public long GetBestTime(int mapId) => memory.Get(Score + mapId);

    /// <summary>Stores a victory on this machine until the server has received it. The victory counts immediately.</summary>
    public void SetCompleted(CampaignGameTO game)
    {
        var best = GetBestTime(game.game);
        if (game.skirmish == 0 && (best == 0 || game.time < best)) memory.Set(Score + game.game, game.time);
        Keep([.. GetItemsForSync(), game]);
    }

    /// <summary>Removes victories that the server has received, whether it has accepted them or not.</summary>
    public void SetConfirmed(CampaignGameTO[] games)
        => Keep(Array.FindAll(GetItemsForSync(), game => !Array.Exists(games, known => known.id == game.id)));

    /// <summary>Returns the victories that the server hasn't received yet.</summary>
    public CampaignGameTO[] GetItemsForSync()
    {
        var text = PlayerPrefs.GetString(waitingKey, null);
        if (waiting.text != text) waiting = (text, Read(text));
        return waiting.games;
    }

    /// <summary>
    /// Moves victories from old keys to the current one. The old keys contain victories from before the first login, and from earlier versions of the
    /// game.
    /// </summary>
    public void MigrateOldKeys()
    {
        string[] earlier = [KeyOf("0"), .. ServerIdentity.IsOnlyHere(getOwner()) ? [KeyOf($"{getOwner()}")] : Array.Empty<string>()];
        earlier = Array.FindAll(earlier, key => key != waitingKey);
        CampaignGameTO[] old = [.. Read(memory.GetString(Waiting)), .. earlier.SelectMany(key => Read(PlayerPrefs.GetString(key, null)))];
        if (old.Length == 0) return;
        Keep([.. old, .. GetItemsForSync()]);
        memory.SetString(Waiting, "");
        foreach (var key in earlier) PlayerPrefs.DeleteKey(key);
    }

    /// <summary>Returns the server's data about a campaign, such as the rewards that the player hasn't taken; null if there is none.</summary>
    public SeasonTO? GetSeason(int id) => Array.Find(seasons, season => season.id == id);

    /// <summary>
    /// Creates a seed from the current time. It is used if the game has no seed from the server. The server accepts it only if it is higher than the
    /// last one, which the system's clock alone doesn't guarantee.
    /// </summary>
    private long DrawNumber() => long.Max(WallClock.UtcNow.ToUnixTimeMilliseconds(), lastNumber + 1);

    private static string KeyOf(string owner) => $"{Waiting}.{owner}";

    private static CampaignGameTO[] Read(string? text) => [.. (JSON.Deserialize<CampaignGameTO?[]>(text) ?? []).OfType<CampaignGameTO>()];

    private void Keep(CampaignGameTO[] games)
    {
        if (games.Length == 0) PlayerPrefs.DeleteKey(waitingKey);
        else PlayerPrefs.SetString(waitingKey, JSON.Serialize(games));
    }
}
