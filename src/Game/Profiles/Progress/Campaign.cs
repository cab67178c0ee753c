using KX;
using KX.Engine;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.ClientDataTO.CampaignTO;

namespace VL2.Profiles;

/// <summary>
/// Which maps of the campaign the player has won, and what its chapters still have for them. A map has as many stars as the strongest
/// computer players who were beaten there.
/// </summary>
/// <param name="getOwner">Finds the number by which the server knows the player.</param>
public sealed class Campaign(BinDataRaw memory, Func<long> getOwner)
{
    // Victories of which the server hasn't heard yet, and best times in seconds.
    private const string Waiting = "Campaign.Waiting", Score = "Campaign.Score.";

    private readonly Dictionary<int, int> completed = [];
    private SeasonTO[] seasons = [];
    private SkirmishTO[] skirmishes = [];
    private (string? text, CampaignGameTO[] games) waiting = (null, []);
    private long lastNumber;
    private long[] numbers = [];

    /// <summary>
    /// The key of the victories that wait. They stay on this machine: with all their orders they are too large for what follows the player to
    /// others.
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

    /// <summary>Whether no other victory can wait for the server.</summary>
    public bool isFull => GetItemsForSync().Length >= ClientDataTO.CampaignTO.NumbersAhead;

    /// <summary>
    /// Chooses the number from which the chance of a battle follows. The server has given some, and each serves until the server has heard of its
    /// battle. They come in turn, so that nobody meets the same chance again at once.
    /// </summary>
    public long ChooseNumber()
    {
        long[] free = [.. numbers.Except(GetItemsForSync().Select(game => game.id)).Order()];
        return lastNumber = free.Length == 0 ? DrawNumber() : Array.Find(free, number => number > lastNumber) is > 0 and var next ? next : free[0];
    }

    /// <summary>The strongest computer players who were beaten on a map; 0 if it wasn't won yet.</summary>
    public AIComplexity GetMaxCompletedComplexity(int mapId)
    {
        var waiting = GetItemsForSync().Where(game => game.game == mapId && game.skirmish == 0).Select(game => game.stars);
        return (AIComplexity)waiting.Append(completed.GetValueOrDefault(mapId)).Max();
    }

    /// <summary>How often the player has beaten those who make trouble at a place.</summary>
    public int CountSkirmishes(int place)
    {
        var waiting = GetItemsForSync().Where(game => game.skirmish == place).Select(game => game.victories + 1);
        return waiting.Append(Array.Find(skirmishes, known => known.id == place)?.victories ?? 0).Max();
    }

    /// <summary>The best time on a map, in seconds; 0 if it wasn't won yet.</summary>
    public long GetBestTime(int mapId) => memory.Get(Score + mapId);

    /// <summary>Notes a victory. The player sees it at once, and it waits until the server has heard of it.</summary>
    public void SetCompleted(CampaignGameTO game)
    {
        var best = GetBestTime(game.game);
        if (game.skirmish == 0 && (best == 0 || game.time < best)) memory.Set(Score + game.game, game.time);
        Keep([.. GetItemsForSync(), game]);
    }

    /// <summary>Forgets victories of which the server has heard, whatever it thinks of them.</summary>
    public void SetConfirmed(CampaignGameTO[] games)
        => Keep(Array.FindAll(GetItemsForSync(), game => !Array.Exists(games, known => known.id == game.id)));

    /// <summary>The victories that the server has still to hear of.</summary>
    public CampaignGameTO[] GetItemsForSync()
    {
        var text = PlayerPrefs.GetString(waitingKey, null);
        if (waiting.text != text) waiting = (text, Read(text));
        return waiting.games;
    }

    /// <summary>
    /// Takes over what was won before any server knew the player, and what waits where earlier versions of the game have left it: among all that is
    /// remembered of the player, or under their bare number.
    /// </summary>
    public void TakeOverOld()
    {
        string[] earlier = [KeyOf("0"), .. ServerIdentity.IsOnlyHere(getOwner()) ? [KeyOf($"{getOwner()}")] : Array.Empty<string>()];
        earlier = Array.FindAll(earlier, key => key != waitingKey);
        CampaignGameTO[] old = [.. Read(memory.GetString(Waiting)), .. earlier.SelectMany(key => Read(PlayerPrefs.GetString(key, null)))];
        if (old.Length == 0) return;
        Keep([.. old, .. GetItemsForSync()]);
        memory.SetString(Waiting, "");
        foreach (var key in earlier) PlayerPrefs.DeleteKey(key);
    }

    /// <summary>What a chapter has brought, and the chests that wait there. Null for a chapter that wasn't begun.</summary>
    public SeasonTO? GetSeason(int id) => Array.Find(seasons, season => season.id == id);

    /// <summary>A number where no server has given any. It is higher than those of all others, whatever is done to the system's clock.</summary>
    private long DrawNumber() => long.Max(WallClock.UtcNow.ToUnixTimeMilliseconds(), lastNumber + 1);

    private static string KeyOf(string owner) => $"{Waiting}.{owner}";

    private static CampaignGameTO[] Read(string? text) => [.. (JSON.Deserialize<CampaignGameTO?[]>(text) ?? []).OfType<CampaignGameTO>()];

    private void Keep(CampaignGameTO[] games)
    {
        if (games.Length == 0) PlayerPrefs.DeleteKey(waitingKey);
        else PlayerPrefs.SetString(waitingKey, JSON.Serialize(games));
    }
}
