/*
 * Describes a unit's sway, its offsets and its shadow as curves over time, with settings that a
 * record can take over from another one. The getters with a time read the properties, and these
 * call Resolve, which picks the record's own value or asks the same property of baseSource.
 * Nothing is cached, so a change in a base record shows at the next call. The speed is outside
 * this scheme and is never inherited.
 */
using KX.Content.Data;
using KX.Engine;

namespace VL2.Database;

/// <summary>How a unit sways and bobs. Values that aren't overridden come from <see cref="baseSource"/>.</summary>
public sealed class UnitAnimation : DatabaseItem<UnitAnimation>
{
    /// <summary>
    /// The chain of bases must end in null: a record that leads back to itself would make the
    /// properties recurse without end.
    /// </summary>
    public UnitAnimation? baseSource;

    /// <summary>Cycles per second.</summary>
    public float speed = 1;
    public FloatVar angleZTimeScaleValue;
    public FloatVar angleZScaleValue;
    public CurveVar angleZValue;
    public FloatArrayVar angleFactorsValue;
    public FloatVar positionOffsetXTimeScaleValue;
    public FloatVar positionOffsetXScaleValue;
    public CurveVar positionOffsetXValue;
    public FloatVar positionOffsetYTimeScaleValue;
    public FloatVar positionOffsetYScaleValue;
    public CurveVar positionOffsetYValue;
    public CurveVar shadowSizeValue;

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
    /// With no override, a base value of 2 gives 2, and no base gives 0.
    /// </summary>
    private static float Resolve(FloatVar own, float? inherited) => own.overrided ? own.value : inherited ?? 0;

    private static Curve? Resolve(CurveVar own, Curve? inherited) => own.overrided ? own.value : inherited ?? own.value;

    /// <summary>
    /// An override with a null array drops the base's factors, and every direction then gets factor
    /// 1.
    /// </summary>
    private static float[]? Resolve(FloatArrayVar own, float[]? inherited) => own.overrided ? own.value : inherited ?? own.value;

    /// <summary>
    /// In degrees. With factor 0.5, time scale 2 and scale 3, time 0.25 samples the curve at 0.5; a
    /// 10 there gives 0.5 * 10 * 3 = 15. If there are factors, the orientation must be a valid
    /// index into them.
    /// </summary>
    public float GetAngleZ(int orientation, float time)
        => FindFactor(angleFactors, orientation) * Evaluate(angleZ, angleZTimeScale * time) * angleZScale;

    public float GetPositionOffsetX(float time)
        => Evaluate(positionOffsetX, positionOffsetXTimeScale * time) * positionOffsetXScale;

    public float GetPositionOffsetY(float time)
        => Evaluate(positionOffsetY, positionOffsetYTimeScale * time) * positionOffsetYScale;

    public float GetShadowSize(float time) => Evaluate(shadowSize, time);

    /// <summary>A factor for how strongly a unit sways when it faces in this direction.</summary>
    private static float FindFactor(float[]? factors, int orientation) => factors?[orientation] ?? 1;

    private static float Evaluate(Curve? curve, float time) => curve?.Evaluate(time) ?? 0;

    // Values that a record can override. Otherwise those of its baseSource are used.

    [ShortForm(nameof(value))]
    public struct FloatVar()
    {
        /// <summary>
        /// Runs only for new FloatVar(); a field that is never assigned is zeroed instead, and so
        /// inherits.
        /// </summary>
        public bool overrided = true;
        public float value;
    }

    [ShortForm(nameof(value))]
    public struct CurveVar()
    {
        public bool overrided = true;
        public Curve? value;
    }

    [ShortForm(nameof(value))]
    public struct FloatArrayVar()
    {
        public bool overrided = true;
        public float[]? value;
    }
}
