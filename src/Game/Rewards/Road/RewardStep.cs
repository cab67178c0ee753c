using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A reward for enough points on a road.</summary>
/// <param name="from">Where the way to it begins.</param>
/// <param name="to">Where it ends.</param>
/// <param name="index">By which the server knows it.</param>
public sealed record RewardStep(int from, int to, long index, CargoTO reward)
{
    /// <returns>How many victories lead there, if each brings so many points.</returns>
    public int CountVictories(int points, int forVictory) => int.Max(0, to - points + forVictory - 1) / int.Max(1, forVictory);

    /// <returns>From 0 to 1: how far somebody with so many points has come.</returns>
    public float GetProgress(int points) => float.Clamp((points - from) / (float)(to - from), 0, 1);
}
