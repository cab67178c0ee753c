using VL2.ServerApi;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Profiles;

/// <summary>A mine that the player can buy. Until it is exhausted, it produces one load on each later day on which they play.</summary>
public sealed class ProfileMine : ProfileSection<MineTO>
{
    /// <summary>Seconds until the next day, on which the mine can produce another load; 0 if the mine isn't active.</summary>
    public long secs => GetSeconds(data.secondsToNextReward);

    public MineDailyRewardTO[] loads => data.dailyRewards ?? [];

    /// <summary>Whether a load can be taken.</summary>
    public bool isReady => data.activated && Array.Exists(loads, load => load.status == Status.ReadyToCollect);

    protected override IEnumerable<double> times => [data.secondsToNextReward];
}
