using KX;
using KX.Engine;

namespace VL2.Database.Shadows;

/// <summary>How light and shadows change on a map during one day.</summary>
public sealed class ShadowsInfo : DatabaseItem<ShadowsInfo>
{
    public bool animated;
    public float circleTimeBegin;

    /// <summary>The seconds that one day takes.</summary>
    public float circleTime = 30;

    /// <summary>How far the ground is tilted away from the viewer, in degrees.</summary>
    public float projectionAngle = 60;
    public Curve? lightAngle;
    public float startLightAngle = -160;
    public float endLightAngle = 160;
    public Color darkColor;
    public Color lightColor;
    public float shadowSizeFactor = 1.5f;
    public Curve? shadowSize;
    public Curve? shadowColor;
    public Color shadowColorDark;
    public Color shadowColorLight;
}
