using VL2.ServerApi;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Profiles;

/// <summary>A mine. Once the player has bought it, it produces a load on each day on which they play.</summary>
public sealed class ProfileMine : ProfileSection<MineTO>
{
    /// <summary>Seconds until the next load; 0 if there is none.</summary>
    public long secs => GetSeconds(data.secondsToNextReward);

    public MineDailyRewardTO[] loads => data.dailyRewards ?? [];

    /// <summary>Whether a load can be taken.</summary>
    public bool isReady => data.activated && Array.Exists(loads, load => load.status == Status.ReadyToCollect);

    protected override IEnumerable<double> times => [data.secondsToNextReward];
}
