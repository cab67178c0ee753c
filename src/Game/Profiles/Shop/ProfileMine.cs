using VL2.ServerApi;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Profiles;

/// <summary>A mine that digs a load on each day of play, once it is bought.</summary>
public sealed class ProfileMine : ProfileSection<MineTO>
{
    /// <summary>Seconds until the next load, if one comes.</summary>
    public long secs => GetSeconds(data.secondsToNextReward);

    public MineDailyRewardTO[] loads => data.dailyRewards ?? [];

    /// <summary>Whether a load waits to be taken.</summary>
    public bool isReady => data.activated && Array.Exists(loads, load => load.status == Status.ReadyToCollect);

    protected override IEnumerable<double> times => [data.secondsToNextReward];
}
