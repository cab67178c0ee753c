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
    private const string Waiting = "Campaign.Waiting", Score = "Campaign.Score.";

    private readonly Dictionary<int, int> completed = [];
    private SeasonTO[] seasons = [];
    private (string text, CampaignGameTO[] games) waiting = ("", []);

    public void SetData(ClientDataTO.CampaignTO? data)
    {
        completed.Clear();
        foreach (var item in data?.items ?? [])
            foreach (var mapId in item.mapIds ?? []) completed[mapId] = int.Max(item.stars, completed.GetValueOrDefault(mapId));
        seasons = data?.seasons ?? [];
    }

    /// <summary>0 for a map that wasn't won yet.</summary>
    public AIComplexity GetMaxCompletedComplexity(int mapId)
    {
        var waiting = GetItemsForSync().Where(game => game.game == mapId).Select(game => game.stars);
        return (AIComplexity)waiting.Append(completed.GetValueOrDefault(mapId)).Max();
    }

    public bool IsCompleted(int mapId, AIComplexity complexity) => GetMaxCompletedComplexity(mapId) >= complexity;

    /// <summary>How many stars a victory over such players would add.</summary>
    public int GetStars(int mapId, AIComplexity complexity) => int.Max(complexity - GetMaxCompletedComplexity(mapId), 0);

    /// <summary>In seconds; 0 for a map that wasn't won yet.</summary>
    public long GetBestTime(int mapId) => memory.Get(Score + mapId);

    /// <summary>Notes a victory. It counts at once, and waits until the server has heard of it.</summary>
    public void SetCompleted(CampaignGameTO game)
    {
        var best = GetBestTime(game.game);
        if (best == 0 || game.time < best) memory.Set(Score + game.game, game.time);
        Keep([.. GetItemsForSync(), game]);
    }

    /// <summary>The server has heard of these, whatever it thinks of them.</summary>
    public void SetConfirmed(CampaignGameTO[] games) => Keep(Array.FindAll(GetItemsForSync(), game => !Array.Exists(games, known => known.id == game.id)));

    /// <summary>The victories that the server has still to hear of.</summary>
    public CampaignGameTO[] GetItemsForSync()
    {
        var text = memory.GetString(Waiting);
        if (waiting.text != text) waiting = (text, [.. (JSON.Deserialize<CampaignGameTO?[]>(text) ?? []).OfType<CampaignGameTO>()]);
        return waiting.games;
    }

    /// <summary>What a chapter has brought, and the chests that wait there. Null for a chapter that wasn't begun.</summary>
    public SeasonTO? GetSeason(int id) => Array.Find(seasons, season => season.id == id);

    private void Keep(CampaignGameTO[] games) => memory.SetString(Waiting, games.Length == 0 ? "" : JSON.Serialize(games));
}
