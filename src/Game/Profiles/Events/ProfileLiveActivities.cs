using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Activities of a few days, with quests and a wheel.</summary>
public sealed class ProfileLiveActivities
{
    public LiveActivityTO[] activities { get; private set; } = [];

    public void SetData(LiveActivityTOS? data) => activities = data?.liveActivityTOS ?? [];

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
