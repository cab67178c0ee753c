/*
 * Works out the value in force for each setting: the record's own one if it is overridden,
 * otherwise the one its baseSource has worked out in the same way, so a lookup can climb several
 * records.
 */
using KX.Engine;

namespace VL2.Database;

public sealed partial class UnitAnimation
{
    public float angleZTimeScale => Resolve(angleZTimeScaleValue, baseSource?.angleZTimeScale);
    public float angleZScale => Resolve(angleZScaleValue, baseSource?.angleZScale);
    public Curve? angleZ => Resolve(angleZValue, baseSource?.angleZ);
    public float[]? angleFactors => Resolve(angleFactorsValue, baseSource?.angleFactors);
    public float positionOffsetXTimeScale => Resolve(positionOffsetXTimeScaleValue, baseSource?.positionOffsetXTimeScale);
    public float positionOffsetXScale => Resolve(positionOffsetXScaleValue, baseSource?.positionOffsetXScale);
    public Curve? positionOffsetX => Resolve(positionOffsetXValue, baseSource?.positionOffsetX);
    public float positionOffsetYTimeScale => Resolve(positionOffsetYTimeScaleValue, baseSource?.positionOffsetYTimeScale);
    public float positionOffsetYScale => Resolve(positionOffsetYScaleValue, baseSource?.positionOffsetYScale);
    public Curve? positionOffsetY => Resolve(positionOffsetYValue, baseSource?.positionOffsetY);
    public Curve? shadowSize => Resolve(shadowSizeValue, baseSource?.shadowSize);

    /// <summary>
    /// The inherited number is null only when there is no baseSource, so 0 comes from the end of
    /// the chain.
    /// </summary>
    private static float Resolve(FloatVar own, float? inherited) => own.overrided ? own.value : inherited ?? 0;

    /// <summary>
    /// A null from the base counts as nothing inherited, and the record's own curve is used even
    /// though it isn't marked as overriding.
    /// </summary>
    private static Curve? Resolve(CurveVar own, Curve? inherited) => own.overrided ? own.value : inherited ?? own.value;

    private static float[]? Resolve(FloatArrayVar own, float[]? inherited) => own.overrided ? own.value : inherited ?? own.value;
}
