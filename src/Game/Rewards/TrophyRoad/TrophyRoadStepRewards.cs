using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A reward for a higher rating.</summary>
/// <param name="previousRating">Where the way to it begins.</param>
/// <param name="rating">Where it ends.</param>
/// <param name="index">By which the server knows it.</param>
public sealed record TrophyRoadStepRewards(int previousRating, int rating, long index, CargoTO mainReward)
{
    /// <returns>From 0 to 1: how far somebody with this rating has come.</returns>
    public float GetProgress(int rating) => float.Clamp((rating - previousRating) / (float)(this.rating - previousRating), 0, 1);
}
