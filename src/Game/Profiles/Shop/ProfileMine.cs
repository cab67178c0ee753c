using KX;
using VL2.ServerApi;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Profiles;

/// <summary>A mine that digs a load on each day of play, once it is bought.</summary>
public sealed class ProfileMine : ISetInfo<MinesTO>
{
    private Countdown time = new();

    public MineTO data { get; private set; } = new();

    /// <summary>Seconds until the next load, if one comes.</summary>
    public long secs => time.GetSeconds(data.secondsToNextReward);

    public MineDailyRewardTO[] loads => data.dailyRewards ?? [];

    /// <summary>Whether a load waits to be taken.</summary>
    public bool isReady => data.activated && Array.Exists(loads, load => load.status == Status.ReadyToCollect);

    public bool SetInfo(MinesTO info)
    {
        var isNews = RecordNews.IsNews(data, data = info.mines?.FirstOrDefault() ?? new());
        time = new(data.secondsToNextReward);
        return isNews;
    }

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
