using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A reward for enough points on a road.</summary>
/// <param name="from">Where the way to it begins.</param>
/// <param name="to">Where it ends.</param>
/// <param name="index">By which the server knows it.</param>
public sealed record RewardStep(int from, int to, long index, CargoTO reward)
{
    /// <returns>From 0 to 1: how far somebody with so many points has come.</returns>
    public float GetProgress(int points) => float.Clamp((points - from) / (float)(to - from), 0, 1);
}
