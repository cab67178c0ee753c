namespace VL2.ServerApi;

/// <summary>The live activities of the player.</summary>
public sealed class LiveActivityTOS : ModelTO
{
    public LiveActivityTO[]? liveActivityTOS;
}
