namespace KX;

/// <summary>
/// Mathematics for everything that must have the same result on every machine. The functions of the C runtime differ in their last bits between
/// systems; these use only operations whose result is exactly defined (+ - * / and the square root). They calculate in double precision and round
/// once at the end, so they are as accurate as a float can be.
/// </summary>
public static partial class Arithmetic
{
    public const float DegreesToRadians = 0.017453292f;

    /// <summary>Returns a for 0 and b for 1, and extrapolates beyond.</summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * t;

    public static float Clamp01(float value) => value < 0 ? 0 : value > 1 ? 1 : value;
}
