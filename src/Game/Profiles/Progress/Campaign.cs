using System.Globalization;
using VL2.Managers;
using VL2.ServerApi;
using static VL2.ServerApi.ClientDataTO.CampaignTO;

namespace VL2.Profiles;

/// <summary>
/// Which maps of the campaign the player has won, and what its chapters still have for them. A map has as many stars as the strongest
/// computer players who were beaten there.
/// </summary>
public sealed class Campaign(BinDataRaw memory)
{
    // Victories of which the server hasn't heard yet, and best times in seconds.
    private const string Waiting = "Campaign.Waiting.", Score = "Campaign.Score.";

    private readonly Dictionary<int, int> completed = [];
    private SeasonTO[] seasons = [];

    public void SetData(ClientDataTO.CampaignTO? data)
    {
        completed.Clear();
        foreach (var item in data?.items ?? [])
            foreach (var mapId in item.mapIds ?? []) completed[mapId] = int.Max(item.stars, completed.GetValueOrDefault(mapId));
        seasons = data?.seasons ?? [];
        foreach (var game in GetItemsForSync())
            if (completed.GetValueOrDefault(game.game) >= game.stars) memory.Set(Waiting + game.game, 0);
    }

    /// <summary>0 for a map that wasn't won yet.</summary>
    public AIComplexity GetMaxCompletedComplexity(int mapId)
        => (AIComplexity)long.Max(completed.GetValueOrDefault(mapId), memory.Get(Waiting + mapId));

    public bool IsCompleted(int mapId, AIComplexity complexity) => GetMaxCompletedComplexity(mapId) >= complexity;

    /// <summary>How many stars a victory over such players would add.</summary>
    public int GetStars(int mapId, AIComplexity complexity) => int.Max(complexity - GetMaxCompletedComplexity(mapId), 0);

    /// <summary>In seconds; 0 for a map that wasn't won yet.</summary>
    public long GetBestTime(int mapId) => memory.Get(Score + mapId);

    /// <summary>Notes a victory. The server tells the stars, unless it is away: then they wait for it.</summary>
    public void SetCompleted(int mapId, AIComplexity complexity, long seconds, bool offlineMode)
    {
        var best = GetBestTime(mapId);
        if (best == 0 || seconds < best) memory.Set(Score + mapId, seconds);
        if (offlineMode && !IsCompleted(mapId, complexity)) memory.Set(Waiting + mapId, (long)complexity);
    }

    /// <summary>The victories that the server has still to hear of.</summary>
    public CampaignGameTO[] GetItemsForSync() =>
    [
        .. from waiting in memory.Find(Waiting)
        let mapId = int.TryParse(waiting.rest, CultureInfo.InvariantCulture, out var number) ? number : 0
        where mapId > 0 && waiting.value > 0
        select new CampaignGameTO { game = mapId, stars = (int)waiting.value, time = GetBestTime(mapId) },
    ];

    /// <summary>What a chapter has brought, and the chests that wait there. Null for a chapter that wasn't begun.</summary>
    public SeasonTO? GetSeason(int id) => Array.Find(seasons, season => season.id == id);
}
