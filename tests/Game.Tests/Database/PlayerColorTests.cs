using KX;
using VL2;
using VL2.Database;
using VL2.Database.Managers;

namespace Game.Tests.Database;

public class PlayerColorTests
{
    /// <summary>With less between two colours, people mix them up at a glance.</summary>
    private const float LeastDistance = 0.11f;

    [Theory]
    [InlineData("all colours")]
    [InlineData("no red")]
    [InlineData("no green")]
    public void EveryPairOfPlayersCanBeToldApartByPeopleWhoSee(string sight)
    {
        Func<Color, Color> see = sight switch { "no red" => ColorVision.WithoutRed, "no green" => ColorVision.WithoutGreen, _ => color => color };
        DatabaseManager.LoadIfNeeded();
        var players = DatabaseManager.GetFiltered<PlayerInfo>(player => !player.isNeutral);
        for (var i = 0; i < players.Length; i++)
            for (var j = 0; j < i; j++)
            {
                var distance = (ToOklab(see(players[i].palette!.uiColor)) - ToOklab(see(players[j].palette!.uiColor))).magnitude;
                Assert.True(distance > LeastDistance, $"{players[i].name} and {players[j].name}: {distance}");
            }
    }

    /// <summary>A space in which equal distances look equal.</summary>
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
