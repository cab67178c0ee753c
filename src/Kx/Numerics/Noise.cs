namespace KX;

/// <summary>Smooth random noise: nearby points have similar values.</summary>
public static class Noise
{
    /// <summary>Returns a value from 0 to 1, on average 0.5.</summary>
    public static float At(float x, float y)
    {
        float left = MathF.Floor(x), below = MathF.Floor(y);
        float right = Smooth(x - left), above = Smooth(y - below);
        return Mix(
            Mix(Corner(left, below), Corner(left + 1, below), right),
            Mix(Corner(left, below + 1), Corner(left + 1, below + 1), right), above);
    }

    private static float Smooth(float t) => t * t * (3 - 2 * t);

    private static float Mix(float from, float to, float part) => from + (to - from) * part;

    /// <summary>A fixed number for each corner of the grid.</summary>
    private static float Corner(float x, float y)
    {
        var mixed = (uint)(int)x * 0x9E3779B1u ^ (uint)(int)y * 0x85EBCA77u;
        mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
        mixed ^= mixed >> 13;
        return (mixed & 0xFFFF) / 65535f;
    }
}
