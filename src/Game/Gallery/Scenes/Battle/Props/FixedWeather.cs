/*
 * Stores the name of a chosen weather and writes that weather into battle setups. Choose has to
 * run before ApplyTo, because the name is static state that stays in force for later setups until
 * another name is chosen. ApplyTo looks the name up in the table of kinds, then changes the start
 * parameters, the wind of the map and the weather timings.
 */
using KX;
using VL2.Database.Map;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Replaces the weather of a match with the chosen weather, which begins almost immediately and doesn't end.</summary>
public static class FixedWeather
{
    private const float Forever = 1e6f;

    private static readonly (string name, MapWeather weather)[] kinds =
    [
        ("clear", MapWeather.Clear), ("rain", MapWeather.Rain), ("snow", MapWeather.Snow),
        ("storm", MapWeather.Rain | MapWeather.Lightning), ("blizzard", MapWeather.Blizzard), ("wind", MapWeather.Clear),
    ];

    private static string chosen = "";

    public static IEnumerable<string> names => kinds.Select(kind => kind.name);

    public static void Choose(string name) => chosen = name;

    public static BattleSetup ApplyTo(BattleSetup setup)
    {
        if (chosen == "") return setup;
        // A name that isn't in the table gives the default tuple, and so the zero value of
        // MapWeather, not an exception.
        var (start, weather) = (setup.startParameters, Array.Find(kinds, kind => kind.name == chosen).weather);
        if (weather is MapWeather.Snow) start.mapSeason = MapSeason.Winter;
        start.mapWeather = weather;
        // "clear" and "wind" share the same MapWeather, so only this block tells them apart. Other
        // choices switch the wind off, even if the map had its own.
        setup.map.environment.wind = new()
        {
            isEnabled = chosen == "wind", minIdleDuration = 1, maxIdleDuration = 1, minBlowDuration = Forever, maxBlowDuration = Forever,
        };
        setup = setup with { startParameters = start, parameters = setup.parameters.CopyForBattle() };
        setup.parameters.weather = setup.parameters.weather with
        {
            rainWaitTime = Forever,
            blizzardWaitTime = 0.03f,
            blizzardFillTime = Forever,
            lightningTime = Forever,
            lightningKillTime = 3.08f, // so that a picture taken after 90 seconds shows a bolt
            lightningKillFactor = 99,
            snowWaitTime = 1,
            snowFillRandomFactor = 1,
            snowFillTimeRange = Vector2.one * Forever,
        };
        return setup;
    }
}
