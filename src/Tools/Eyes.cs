using KX;
using SkiaSharp;
using VL2.Gallery;
using VL2.Managers;

namespace Tools;

/// <summary>Eyes that tell fewer colours apart, and the colours that the game chooses for them.</summary>
internal sealed record Eyes(string name, Settings.Colorblind setting, Func<Color, Color> see)
{
    private static readonly Eyes[] all =
    [
        new("normal", default, color => color),
        new("deuteranopia", new() { enabled = true }, ColorVision.WithoutGreen),
        new("protanopia", new() { enabled = true }, ColorVision.WithoutRed),
        new("achromatopsia", new() { enabled = true, achromatopsia = true }, ColorVision.WithoutColors),
    ];

    public static Eyes normal => all[0];

    public static string names => string.Join('|', all.Select(eyes => eyes.name));

    public static Eyes? Find(string name) => Array.Find(all, eyes => eyes.name == name);

    /// <summary>Changes the picture to what they see of it.</summary>
    public void See(SKBitmap picture) => picture.Pixels = [.. picture.Pixels.AsParallel().AsOrdered().Select(See)];

    private SKColor See(SKColor pixel)
    {
        var seen = see(new(pixel.Red / 255f, pixel.Green / 255f, pixel.Blue / 255f));
        return new((byte)(seen.r * 255 + 0.5f), (byte)(seen.g * 255 + 0.5f), (byte)(seen.b * 255 + 0.5f));
    }
}
