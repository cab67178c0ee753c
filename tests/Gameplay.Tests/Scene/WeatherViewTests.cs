/*
 * Checks what each weather adds to the picture of a match: particles, puddles and the marks of
 * lightning. Play fixes the weather and opens a scene, then the tests run the driver and search
 * emitters or sprite batches by picture name. The choice of weather isn't tied to one match, so
 * Dispose resets it after each test case.
 */
using Stage.Particles;
using Stage.Scene;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay.Scene.Effects;
using VL2.Gameplay.Scene.Weather;

namespace Gameplay.Tests.Scene;

public sealed class WeatherViewTests : IDisposable
{
    public void Dispose() => FixedWeather.Choose("");

    [Theory]
    [InlineData("rain", "effect/rain")]
    [InlineData("snow", "effect/snowflake")]
    [InlineData("storm", "effect/rain")]
    [InlineData("blizzard", "effect/snow-streak")]
    [InlineData("wind", "effect/gust")]
    public void EachWeatherShowsItsParticles(string weather, string picture)
    {
        var match = Play(weather);
        match.driver.Run(10);
        // on winter maps, a few snowflakes fall in any weather
        var ofTheLand = match.gameplay.FindInChildren<Ambience>()!.FindAllInChildren<Emitter>();
        // Emitters of the land are taken out first, so their snowflakes can't be mistaken for
        // those of the weather.
        var air = Assert.Single(match.gameplay.FindAllInChildren<Emitter>().Except(ofTheLand), emitter => emitter.spray.picture.name == picture);
        Assert.InRange(air.Count, 5, 1000);
    }

    [Fact]
    public void ClearWeatherShowsNoParticles() => Assert.Empty(Play("clear").gameplay.FindInChildren<WeatherView>()!.FindAllInChildren<Emitter>());

    /// <summary>Puddles slow armies down, even on maps where it never rains.</summary>
    [Fact]
    public void PuddlesAreFullInClearWeather()
    {
        var match = Play("clear", "battle/intro/four");
        match.driver.Run(0.1f);
        // Counts only puddles with an alpha of exactly 1, so one that is still filling after 0.1
        // seconds would be missed and fail the test.
        Assert.Equal(4, match.gameplay.FindAllInChildren<SpriteBatch>().SelectMany(spriteBatch => spriteBatch.Quads.ToArray())
            .Count(quad => quad.picture.id.name?.StartsWith("effect/puddle") == true && quad.color.a == 1));
    }

    [Fact]
    public void RainFillsVeryWideScreenEvenly()
    {
        var match = Play("rain");
        match.driver.Run(10);
        var drops = match.gameplay.FindAllInChildren<Emitter>().Single(emitter => emitter.spray.picture.name == "effect/rain");
        var usual = drops.Count;
        match.driver.Resize(3 * 1280, 720, 1);
        match.driver.Run(2);
        // The screen is three times as wide, so about three times as many drops are expected: 200
        // would have to become 500 to 700.
        Assert.InRange((float)drops.Count / usual, 2.5f, 3.5f);
    }

    /// <summary>A lightning strike burns the ground only once, even if late commands roll the match back to before it.</summary>
    [Fact]
    public void LightningBurnsGroundOnceDespiteRollback()
    {
        var match = Play("storm");
        var before = match.battle.SaveState();
        Strike();
        match.battle.RestoreState(before);
        match.driver.Run(0.01f);
        Strike();
        var burn = Assert.Single(match.gameplay.FindAllInChildren<SpriteBatch>().SelectMany(spriteBatch => spriteBatch.Quads.ToArray()),
            quad => quad.picture.id.name == "effect/scorch");
        Assert.Equal(PlayedMatch.freeLand, burn.position);

        void Strike()
        {
            // The reference makes the assignment reach the battle's own state. Both calls use the
            // tick of the saved state and the same place, so the second one repeats the first
            // strike and isn't a new one.
            ref var values = ref match.battle.environment.lightning.values;
            (values.lightningTick, values.lightningPosition) = ((int)before.match.value.tick, PlayedMatch.freeLand);
            match.driver.Run(0.01f);
        }
    }

    private static PlayedMatch Play(string weather, string scene = "battle/countdown")
    {
        // The weather has to be chosen before the match is created.
        FixedWeather.Choose(weather);
        return new(scene);
    }
}
