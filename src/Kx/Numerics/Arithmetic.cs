namespace KX;

/// <summary>
/// Mathematics for everything that must have the same result on every machine. The functions of the C runtime differ between systems in their last
/// bits. The functions here use only operations whose result is exactly defined, such as + - * / and the square root.
/// </summary>
public static partial class Arithmetic
{
    public const float DegreesToRadians = 0.017453292f;

    /// <summary>Returns a for 0 and b for 1, and extrapolates beyond.</summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * t;

    public static float Clamp01(float value) => value < 0 ? 0 : value > 1 ? 1 : value;
}
