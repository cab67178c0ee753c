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
    public float weaponOffsetYTimeScale => Resolve(weaponOffsetYTimeScaleValue, baseSource?.weaponOffsetYTimeScale);
    public float weaponOffsetYScale => Resolve(weaponOffsetYScaleValue, baseSource?.weaponOffsetYScale);
    public Curve? weaponOffsetY => Resolve(weaponOffsetYValue, baseSource?.weaponOffsetY);
    public float weaponAngleZTimeScale => Resolve(weaponAngleZTimeScaleValue, baseSource?.weaponAngleZTimeScale);
    public float weaponAngleZScale => Resolve(weaponAngleZScaleValue, baseSource?.weaponAngleZScale);
    public Curve? weaponAngleZ => Resolve(weaponAngleZValue, baseSource?.weaponAngleZ);
    public float[]? weaponAngleFactors => Resolve(weaponAngleFactorsValue, baseSource?.weaponAngleFactors);
    public float shadowOffsetX => Resolve(shadowOffsetXValue, baseSource?.shadowOffsetX);
    public float shadowOffsetY => Resolve(shadowOffsetYValue, baseSource?.shadowOffsetY);
    public Curve? shadowSize => Resolve(shadowSizeValue, baseSource?.shadowSize);

    private static float Resolve(FloatVar own, float? inherited) => own.overrided ? own.value : inherited ?? 0;

    private static Curve? Resolve(CurveVar own, Curve? inherited) => own.overrided ? own.value : inherited ?? own.value;

    private static float[]? Resolve(FloatArrayVar own, float[]? inherited) => own.overrided ? own.value : inherited ?? own.value;
}
