using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;

namespace Game.Tests.Database;

public class PlayerColorTests
{
    /// <param name="least">
    /// The least difference between any two colours. With less, people confuse them at a glance. Colour-blind players also have to recognise neutral
    /// buildings.
    /// </param>
    /// <param name="leastOfFour">
    /// The least difference between the colours of the first four sides, which meet on most maps, and the neutral colour.
    /// </param>
    [Theory]
    [InlineData("usual", "all colours", 0.11f, 0.16f)]
    [InlineData("usual", "no red", 0.11f, 0.16f)]
    [InlineData("usual", "no green", 0.11f, 0.16f)]
    [InlineData("colour-blind", "no red", 0.16f, 0.19f)]
    [InlineData("colour-blind", "no green", 0.16f, 0.19f)]
    [InlineData("without colours", "no colours", 0.08f, 0.17f)]
    public void PlayerColorsCanBeToldApartInEveryPalette(string palette, string sight, float least, float leastOfFour)
    {
        Func<Color, Color> see = sight switch
        {
            "no red" => ColorVision.WithoutRed,
            "no green" => ColorVision.WithoutGreen,
            "no colours" => ColorVision.WithoutColors,
            _ => color => color,
        };
        DatabaseManager.LoadIfNeeded();
        var sides = DatabaseManager.GetFiltered<PlayerInfo>().OrderBy(side => side.clientId).ToArray();
        for (var i = 0; i < sides.Length; i++)
            for (var j = 0; j < i; j++)
            {
                var distance = (ToOklab(see(Find(sides[i]))) - ToOklab(see(Find(sides[j])))).magnitude;
                if (j > 0 || palette == "colour-blind") Assert.True(distance > least, $"{sides[i].name} and {sides[j].name}: {distance}");
                if (i <= 4) Assert.True(distance > leastOfFour, $"{sides[i].name} and {sides[j].name}: {distance}");
            }

        Color Find(PlayerInfo side) => (palette switch
        {
            "colour-blind" => side.colorblindPalette,
            "without colours" => side.colorblindAchromatopsiaPalette,
            _ => side.palette,
        })!.uiColor;
    }

    /// <summary>Converts a colour to Oklab, where equal distances look equal.</summary>
    private static Vector3 ToOklab(Color color)
    {
        var (r, g, b) = (Light(color.r), Light(color.g), Light(color.b));
        var l = MathF.Cbrt(0.4122214708f * r + 0.5363325363f * g + 0.0514459929f * b);
        var m = MathF.Cbrt(0.2119034982f * r + 0.6806995451f * g + 0.1073969566f * b);
        var s = MathF.Cbrt(0.0883024619f * r + 0.2817188376f * g + 0.6299787005f * b);
        return new(0.2104542553f * l + 0.7936177850f * m - 0.0040720468f * s,
            1.9779984951f * l - 2.4285922050f * m + 0.4505937099f * s,
            0.0259040371f * l + 0.7827717662f * m - 0.8086757660f * s);

        static float Light(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
    }
}
