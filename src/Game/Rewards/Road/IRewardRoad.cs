using KX.Content;
using Stage.Windows;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A road of rewards that the player reaches by playing matches.</summary>
public interface IRewardRoad
{
    PictureId sign { get; }

    LocalizationKey title { get; }

    /// <returns>The next reward to reach or take for a player with these points; null if there is none.</returns>
    RewardStep? FindNext(int points);

    /// <param name="source">The component from which the reward flies.</param>
    /// <param name="callback">Called with whether the reward was taken.</param>
    void Take(WindowComponent source, RewardStep step, Action<bool> callback);
}

/// <summary>A reward on a road, which is reached with a certain number of points.</summary>
/// <param name="from">The points at which the progress towards this reward begins.</param>
/// <param name="to">The points at which the reward is reached.</param>
/// <param name="index">The server's id for the step.</param>
public sealed record RewardStep(int from, int to, long index, CargoTO reward)
{
    /// <returns>The number of victories from these points to the reward, with <paramref name="forVictory"/> points for each.</returns>
    public int CountVictories(int points, int forVictory) => int.Max(0, to - points + forVictory - 1) / int.Max(1, forVictory);

    /// <returns>The progress from the previous reward to this one, from 0 to 1.</returns>
    public float GetProgress(int points) => float.Clamp((points - from) / (float)(to - from), 0, 1);
}
