/*
 * Each kind of weather is a small state machine whose state and timer live in the module's values.
 * AdvanceWeather moves on only the kinds in the map's flags, so SetStartWeather must first give
 * rain and snowstorms a fixed state where they are absent. The timers count fractions of the
 * present state's duration, and IsOver resets them at each change. The public getters only read
 * the result.
 */
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Rain, snowfall and snowstorms. They come and go as long as the match lasts.</summary>
public partial class Module
{
    private MapWeather weather => battle.setup.startParameters.mapWeather;

    private BattleParametersInfo.Weather parameters => battle.parameters.weather;

    /// <summary>So much of its usual effect on those who wade through it the water has, from 0 to 1.</summary>
    public float GetPuddlesSlowdownFactor() => values.puddlesValue;

    /// <summary>1 in a snowstorm, else 0.</summary>
    public float GetBlizzardFactor() => IsBlizzard() ? 1 : 0;

    public bool IsBlizzard() => values.blizzardState == StormState.Blowing;

    /// <summary>Where it never rains the water is always deep. What a map doesn't have stays as it is here.</summary>
    private void SetStartWeather()
    {
        if (!weather.HasFlag(MapWeather.Rain)) values.puddlesValue = 1;
        // Blowing is the enum's zero value, so zeroed values would otherwise mean a snowstorm
        // without end.
        if (!weather.HasFlag(MapWeather.Blizzard)) values.blizzardState = StormState.Calm;
    }

    private void AdvanceWeather(float deltaTime)
    {
        if (weather == MapWeather.Clear) return;
        if (weather.HasFlag(MapWeather.Rain)) AdvancePuddles(deltaTime);
        if (weather.HasFlag(MapWeather.Snow) && battle.setup.startParameters.mapSeason == MapSeason.Winter) AdvanceSnow(deltaTime);
        if (weather.HasFlag(MapWeather.Blizzard))
            AdvanceStorm(ref values.blizzardState, ref values.blizzardWaitTimer, deltaTime, parameters.blizzardFillTime, parameters.blizzardWaitTime);
        if (weather.HasFlag(MapWeather.Lightning)) AdvanceLightning(deltaTime);
    }

    /// <summary>
    /// Runs through Filling, Wet, Drying and Dry, then starts again. Wet and Dry can share one
    /// timer because only one of them runs at a time and IsOver leaves it at 0.
    /// </summary>
    private void AdvancePuddles(float deltaTime)
    {
        ref var values = ref this.values;
        switch (values.puddlesState)
        {
            case PuddlesState.Filling:
                // The divisor acts as a duration in seconds, not a speed: at 20, a tick of 0.05 s
                // adds 0.0025, so filling from 0 takes about 400 ticks.
                values.puddlesValue += deltaTime / parameters.puddlesFillSpeed;
                if (values.puddlesValue >= 1) values.puddlesState = PuddlesState.Wet;
                break;
            case PuddlesState.Wet:
                if (IsOver(ref values.rainWaitTimer, deltaTime, parameters.rainWaitTime)) values.puddlesState = PuddlesState.Drying;
                break;
            case PuddlesState.Drying:
                values.puddlesValue -= deltaTime / parameters.puddlesDrySpeed;
                if (values.puddlesValue <= 0) values.puddlesState = PuddlesState.Dry;
                break;
            case PuddlesState.Dry:
                if (IsOver(ref values.rainWaitTimer, deltaTime, parameters.noRainWaitTime)) values.puddlesState = PuddlesState.Filling;
                break;
        }
    }

    /// <summary>From time to time chance decides whether it snows, and how long.</summary>
    private void AdvanceSnow(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.snowState == SnowState.Snowfall)
        {
            battle.winterModule.RestoreSnow(deltaTime);
            if (IsOver(ref values.snowWaitTimer, deltaTime, values.snowFillTime)) values.snowState = SnowState.Clear;
        }
        else if (IsOver(ref values.snowWaitTimer, deltaTime, parameters.snowWaitTime)
            && battle.random.GetFloat(0, 1) <= parameters.snowFillRandomFactor)
        {
            // Drawn once per snowfall and stored, because later ticks measure the timer against
            // it.
            values.snowFillTime = battle.random.GetFloat(parameters.snowFillTimeRange.x, parameters.snowFillTimeRange.y);
            values.snowState = SnowState.Snowfall;
        }
    }

    private static void AdvanceStorm(ref StormState state, ref float timer, float deltaTime, float blowTime, float calmTime)
    {
        var isBlowing = state == StormState.Blowing;
        if (IsOver(ref timer, deltaTime, isBlowing ? blowTime : calmTime)) state = isBlowing ? StormState.Calm : StormState.Blowing;
    }

    /// <summary>
    /// Adds this tick's share of the duration and returns true once the sum reaches 1. Any surplus
    /// is dropped: 0.95 plus 0.1 restarts at 0, not 0.05.
    /// </summary>
    private static bool IsOver(ref float timer, float deltaTime, float duration)
    {
        timer += deltaTime / duration;
        if (timer < 1) return false;
        timer = 0;
        return true;
    }
}
