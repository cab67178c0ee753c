/*
 * Offers each curve family in four forms, as plain functions that EaseTransition can wrap for a
 * tween. A method only pairs a family curve with In, Out, InOut or OutIn, which scale the time to
 * the curve's range and the result to b and c. Nothing is stored between calls. The duration must
 * not be zero, since the time is divided by it; a leg without duration returns its end before it
 * gets here.
 */
namespace KX;

/// <summary>
/// Curves between two values. Each takes the elapsed time, the start value, the change and the duration.
/// </summary>
public static partial class Easings
{
    /// <summary>
    /// The time isn't clamped, so a late frame runs past the end: t = 3, b = 0, c = 10, d = 2 gives
    /// 15.
    /// </summary>
    public static float Linear(float t, float b, float c, float d) => b + c * (t / d);

    /// <summary>
    /// With t = 1, b = 10, c = 20, d = 2, the curve gives 0.25 and the result is 15; QuadEaseOut
    /// gives 25.
    /// </summary>
    public static float QuadEaseIn(float t, float b, float c, float d) => In(Quad, t, b, c, d);
    public static float QuadEaseOut(float t, float b, float c, float d) => Out(Quad, t, b, c, d);
    /// <summary>
    /// Each half of the time covers half of the change: t = 0.5, b = 10, c = 20, d = 2 gives 10 +
    /// 10 * 0.25 = 12.5.
    /// </summary>
    public static float QuadEaseInOut(float t, float b, float c, float d) => InOut(Quad, t, b, c, d);
    public static float QuadEaseOutIn(float t, float b, float c, float d) => OutIn(Quad, t, b, c, d);

    public static float CubicEaseIn(float t, float b, float c, float d) => In(Cubic, t, b, c, d);
    public static float CubicEaseOut(float t, float b, float c, float d) => Out(Cubic, t, b, c, d);
    public static float CubicEaseInOut(float t, float b, float c, float d) => InOut(Cubic, t, b, c, d);
    public static float CubicEaseOutIn(float t, float b, float c, float d) => OutIn(Cubic, t, b, c, d);

    public static float QuartEaseIn(float t, float b, float c, float d) => In(Quart, t, b, c, d);
    public static float QuartEaseOut(float t, float b, float c, float d) => Out(Quart, t, b, c, d);
    public static float QuartEaseInOut(float t, float b, float c, float d) => InOut(Quart, t, b, c, d);
    public static float QuartEaseOutIn(float t, float b, float c, float d) => OutIn(Quart, t, b, c, d);

    public static float QuintEaseIn(float t, float b, float c, float d) => In(Quint, t, b, c, d);
    public static float QuintEaseOut(float t, float b, float c, float d) => Out(Quint, t, b, c, d);
    public static float QuintEaseInOut(float t, float b, float c, float d) => InOut(Quint, t, b, c, d);
    public static float QuintEaseOutIn(float t, float b, float c, float d) => OutIn(Quint, t, b, c, d);

    public static float SineEaseIn(float t, float b, float c, float d) => In(Sine, t, b, c, d);
    public static float SineEaseOut(float t, float b, float c, float d) => Out(Sine, t, b, c, d);
    public static float SineEaseInOut(float t, float b, float c, float d) => InOut(Sine, t, b, c, d);
    public static float SineEaseOutIn(float t, float b, float c, float d) => OutIn(Sine, t, b, c, d);

    public static float ExpoEaseIn(float t, float b, float c, float d) => In(Expo, t, b, c, d);
    public static float ExpoEaseOut(float t, float b, float c, float d) => Out(Expo, t, b, c, d);
    public static float ExpoEaseInOut(float t, float b, float c, float d) => InOut(Expo, t, b, c, d);
    public static float ExpoEaseOutIn(float t, float b, float c, float d) => OutIn(Expo, t, b, c, d);

    public static float CircEaseIn(float t, float b, float c, float d) => In(Circ, t, b, c, d);
    public static float CircEaseOut(float t, float b, float c, float d) => Out(Circ, t, b, c, d);
    public static float CircEaseInOut(float t, float b, float c, float d) => InOut(Circ, t, b, c, d);
    public static float CircEaseOutIn(float t, float b, float c, float d) => OutIn(Circ, t, b, c, d);

    /// <summary>
    /// Swings outside the range between start and end, so the value must tolerate that.
    /// </summary>
    public static float ElasticEaseIn(float t, float b, float c, float d) => In(Elastic, t, b, c, d);
    public static float ElasticEaseOut(float t, float b, float c, float d) => Out(Elastic, t, b, c, d);
    /// <summary>
    /// Takes the mixed curve with its longer period, 0.45 instead of 0.3, because each half has
    /// only half the time to swing.
    /// </summary>
    public static float ElasticEaseInOut(float t, float b, float c, float d) => InOut(ElasticMixed, t, b, c, d);
    public static float ElasticEaseOutIn(float t, float b, float c, float d) => OutIn(Elastic, t, b, c, d);

    public static float BackEaseIn(float t, float b, float c, float d) => In(Back, t, b, c, d);
    public static float BackEaseOut(float t, float b, float c, float d) => Out(Back, t, b, c, d);
    /// <summary>
    /// Joining halves the curve's height, so BackMixed pulls back further: its dip of about 20%
    /// becomes 10% of the change, as in BackEaseIn.
    /// </summary>
    public static float BackEaseInOut(float t, float b, float c, float d) => InOut(BackMixed, t, b, c, d);
    public static float BackEaseOutIn(float t, float b, float c, float d) => OutIn(Back, t, b, c, d);

    public static float BounceEaseIn(float t, float b, float c, float d) => In(Bounce, t, b, c, d);
    public static float BounceEaseOut(float t, float b, float c, float d) => Out(Bounce, t, b, c, d);
    public static float BounceEaseInOut(float t, float b, float c, float d) => InOut(Bounce, t, b, c, d);
    /// <summary>
    /// Starts with the Out form, which is the shape that Ease.Type calls InOutBounce; don't match
    /// the two by name.
    /// </summary>
    public static float BounceEaseOutIn(float t, float b, float c, float d) => OutIn(Bounce, t, b, c, d);
}
