namespace KX;

/// <summary>
/// Mathematics for everything that must come out the same on every machine. The C runtime's functions differ in their last
/// bits from one system to the next; these use only operations whose result is exactly defined (+ - * / and the square
/// root). They count in double precision and round once at the end, so they are as accurate as a float can be.
/// </summary>
public static partial class Arithmetic
{
    public const float DegreesToRadians = 0.017453292f;

    /// <summary>From a at 0 to b at 1, and on in both directions.</summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * t;

    public static float Clamp01(float value) => value < 0 ? 0 : value > 1 ? 1 : value;
}
