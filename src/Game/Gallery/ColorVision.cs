using KX;

namespace VL2.Gallery;

/// <summary>
/// Simulates how colours look to people with red, green, blue or total colour blindness. The first three simulations use the model of Machado,
/// Oliveira and Fernandes (2009).
/// </summary>
public static class ColorVision
{
    public static Color WithoutRed(Color color) => See(color,
        new(0.152286f, 1.052583f, -0.204868f), new(0.114503f, 0.786281f, 0.099216f), new(-0.003882f, -0.048116f, 1.051998f));

    public static Color WithoutGreen(Color color) => See(color,
        new(0.367322f, 0.860646f, -0.227968f), new(0.280085f, 0.672501f, 0.047413f), new(-0.011820f, 0.042940f, 0.968881f));

    public static Color WithoutBlue(Color color) => See(color,
        new(1.255528f, -0.076749f, -0.178779f), new(-0.078411f, 0.930809f, 0.147602f), new(0.004733f, 0.691367f, 0.303900f));

    public static Color WithoutColors(Color color)
    {
        var lightness = new Vector3(0.2126f, 0.7152f, 0.0722f);
        return See(color, lightness, lightness, lightness);
    }

    private static Color See(Color color, Vector3 red, Vector3 green, Vector3 blue)
    {
        var light = new Vector3(ToLight(color.r), ToLight(color.g), ToLight(color.b));
        return new(ToValue(Vector3.Dot(red, light)), ToValue(Vector3.Dot(green, light)), ToValue(Vector3.Dot(blue, light)), color.a);
    }

    private static float ToLight(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);

    private static float ToValue(float light)
    {
        light = float.Clamp(light, 0, 1);
        return light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f;
    }
}
