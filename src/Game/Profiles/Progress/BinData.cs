using KX;
using VL2.Gameplay;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What the player has achieved, as the server has counted it.</summary>
public sealed class BinData(BinDataRaw memory, Func<long> getOwner) : ISetInfo<ClientDataTO?>
{
    private ClientDataTO? data;
    private float[] statistics = [];

    public Campaign campaign { get; } = new(memory, getOwner);

    /// <summary>Numbers of awards and achievements.</summary>
    public int[] awards { get; private set; } = [];
    public int[] achievements { get; private set; } = [];

    public bool SetInfo(ClientDataTO? info)
    {
        var isNews = RecordNews.IsNews(data, data = info);
        campaign.SetData(data?.campaign);
        awards = data?.awards?.ids ?? [];
        achievements = [.. data?.achievements?.achievements?.Select(achievement => achievement.achievementId) ?? []];
        statistics = data?.statistics?.stats ?? [];
        return isNews;
    }

    /// <summary>Over all matches.</summary>
    public float GetStatistic(PlayerStatistic.Key key) => statistics.ElementAtOrDefault((int)key);
}
