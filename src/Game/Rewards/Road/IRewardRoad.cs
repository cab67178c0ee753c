using KX.Content;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>A road on which matches lead the player from one reward to the next.</summary>
public interface IRewardRoad
{
    PictureId sign { get; }

    /// <returns>The first that the player doesn't have, also if it is behind them; none at the end of the road, and as long as no server has told of
    /// it.</returns>
    RewardStep? FindNext(int points);

    /// <param name="source">Where the reward flies from.</param>
    /// <param name="callback">Hears whether the player has it.</param>
    void Take(WindowComponent source, RewardStep step, Action<bool> callback);
}
