using VL2.Database;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>What the rules of a match say about lanes, in units of the map.</summary>
/// <param name="columnsPadding">How far it is from one lane to the next.</param>
/// <param name="alphaFadeThreshold">The way on which units fade in at the start of a lane, and out at its end.</param>
/// <param name="pathPointOffset">How far from the middle of a building its lanes begin and end.</param>
public sealed record LaneSettings(
    float columnsPadding = 30, float alphaFadeThreshold = 20, float pathPointOffset = 100)
{
    /// <summary>How far a lane runs from the middle of the route. Two neighbours, one on each side, run equally far.</summary>
    public float GetDistanceFromMiddle(int lane) => columnsPadding * (lane / 2 + 0.5f);

    public static LaneSettings Of(BattleParametersInfo parameters, bool isFlying = false) => new(
        isFlying ? parameters.units.flyColumnsPadding : parameters.units.columnsPadding,
        parameters.units.alphaFadeThreshold, parameters.routeVisualizer.pathPointOffset);
}
