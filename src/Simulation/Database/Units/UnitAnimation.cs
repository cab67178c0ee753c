using KX.Content.Data;
using KX.Engine;

namespace VL2.Database;

/// <summary>How a unit sways and bobs. What isn't overridden comes from another animation.</summary>
public sealed partial class UnitAnimation : DatabaseItem<UnitAnimation>
{
    public UnitAnimation? baseSource;

    /// <summary>Rounds a second.</summary>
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

    // A value counts as soon as a record gives it.

    [ShortForm(nameof(value))]
    public struct FloatVar()
    {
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
