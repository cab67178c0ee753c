using KX.Content;
using Stage.Windows;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A road on which matches lead the player from one reward to the next.</summary>
public interface IRewardRoad
{
    PictureId sign { get; }

    LocalizationKey title { get; }

    /// <returns>
    /// The first reward that the player doesn't have, even if they have passed it; null at the end of the road, and as long as no server has told
    /// of it.
    /// </returns>
    RewardStep? FindNext(int points);

    /// <param name="source">The part from which the reward flies.</param>
    /// <param name="callback">Hears whether the player has the reward now.</param>
    void Take(WindowComponent source, RewardStep step, Action<bool> callback);
}

/// <summary>A reward for enough points on a road.</summary>
/// <param name="from">The points at which the way to this reward begins.</param>
/// <param name="to">The points that the reward takes.</param>
/// <param name="index">The number by which the server knows the step.</param>
public sealed record RewardStep(int from, int to, long index, CargoTO reward)
{
    /// <returns>How many victories lead from these points to the reward, if each brings <paramref name="forVictory"/> more.</returns>
    public int CountVictories(int points, int forVictory) => int.Max(0, to - points + forVictory - 1) / int.Max(1, forVictory);

    /// <returns>How far somebody with these points has come on the way to the reward, from 0 to 1.</returns>
    public float GetProgress(int points) => float.Clamp((points - from) / (float)(to - from), 0, 1);
}
