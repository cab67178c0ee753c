/*
 * Turns the resolved curves into the angle, offsets and shadow size of a pose at a given time; a
 * curve that is missing gives 0, so that part of the pose stays still.
 */
using KX.Engine;

namespace VL2.Database;

public sealed partial class UnitAnimation
{
    public float GetAngleZ(int orientation, float time)
        => FindFactor(angleFactors, orientation) * Evaluate(angleZ, angleZTimeScale * time) * angleZScale;

    public float GetPositionOffsetX(float time)
        => Evaluate(positionOffsetX, positionOffsetXTimeScale * time) * positionOffsetXScale;

    public float GetPositionOffsetY(float time)
        => Evaluate(positionOffsetY, positionOffsetYTimeScale * time) * positionOffsetYScale;

    /// <summary>
    /// Sampled at the plain time, because the shadow has neither a time scale nor a scale.
    /// </summary>
    public float GetShadowSize(float time) => Evaluate(shadowSize, time);

    /// <summary>Without factors a movement is the same in all directions.</summary>
    private static float FindFactor(float[]? factors, int orientation) => factors?[orientation] ?? 1;

    private static float Evaluate(Curve? curve, float time) => curve?.Evaluate(time) ?? 0;
}
