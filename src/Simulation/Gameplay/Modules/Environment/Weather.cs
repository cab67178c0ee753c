using VL2.Database;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Rain, snowfall and blizzards. They come and go throughout the match.</summary>
public sealed class Weather(Battle battle)
{
    public ref Values values => ref battle.currentState.environment.value.weather;

    private MapWeather weather => battle.setup.startParameters.mapWeather;

    private BattleParametersInfo.Weather parameters => battle.parameters.weather;

    /// <summary>The share of the slowdown in water that applies at the current water level, from about 0 to 1.</summary>
    public float GetPuddlesSlowdownFactor() => values.puddlesValue;

    public float GetBlizzardFactor() => IsBlizzard() ? 1 : 0;

    public bool IsBlizzard() => values.blizzardState == StormState.Blowing;

    /// <summary>Sets the weather at the start of the match. On maps without rain, the water always has its full depth.</summary>
    internal void SetStartWeather()
    {
        if ((weather & MapWeather.Rain) == 0) values.puddlesValue = 1;
        values.blizzardState = StormState.Calm;
    }

    internal void AdvanceTick(float deltaTime)
    {
        if (weather == MapWeather.Clear) return;
        if ((weather & MapWeather.Rain) != 0) AdvancePuddles(deltaTime);
        if ((weather & MapWeather.Snow) != 0 && battle.setup.startParameters.mapSeason == MapSeason.Winter) AdvanceSnow(deltaTime);
        if ((weather & MapWeather.Blizzard) != 0)
            AdvanceStorm(ref values.blizzardState, ref values.blizzardWaitTimer, deltaTime, parameters.blizzardFillTime, parameters.blizzardWaitTime);
    }

    private void AdvancePuddles(float deltaTime)
    {
        ref var values = ref this.values;
        switch (values.puddlesState)
        {
            case PuddlesState.Filling:
                values.puddlesValue += deltaTime / parameters.puddlesFillSpeed;
                if (values.puddlesValue >= 1) values.puddlesState = PuddlesState.Wet;
                break;
            case PuddlesState.Wet:
                if (AdvanceTimer(ref values.rainWaitTimer, deltaTime, parameters.rainWaitTime)) values.puddlesState = PuddlesState.Drying;
                break;
            case PuddlesState.Drying:
                values.puddlesValue -= deltaTime / parameters.puddlesDrySpeed;
                if (values.puddlesValue <= 0) values.puddlesState = PuddlesState.Dry;
                break;
            case PuddlesState.Dry:
                if (AdvanceTimer(ref values.rainWaitTimer, deltaTime, parameters.noRainWaitTime)) values.puddlesState = PuddlesState.Filling;
                break;
        }
    }

    /// <summary>Lets snow fall at random times and for random durations.</summary>
    private void AdvanceSnow(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.snowState == SnowState.Snowfall)
        {
            battle.winterModule.RestoreSnow(deltaTime);
            if (AdvanceTimer(ref values.snowWaitTimer, deltaTime, values.snowFillTime)) values.snowState = SnowState.Clear;
        }
        else if (AdvanceTimer(ref values.snowWaitTimer, deltaTime, parameters.snowWaitTime)
            && battle.random.GetFloat(0, 1) <= parameters.snowFillRandomFactor)
        {
            values.snowFillTime = battle.random.GetFloat(parameters.snowFillTimeRange.x, parameters.snowFillTimeRange.y);
            values.snowState = SnowState.Snowfall;
        }
    }

    internal static void AdvanceStorm(ref StormState state, ref float timer, float deltaTime, float blowTime, float calmTime)
    {
        var isBlowing = state == StormState.Blowing;
        if (AdvanceTimer(ref timer, deltaTime, isBlowing ? blowTime : calmTime)) state = isBlowing ? StormState.Calm : StormState.Blowing;
    }

    internal static bool AdvanceTimer(ref float timer, float deltaTime, float duration)
    {
        timer += deltaTime / duration;
        if (timer < 1) return false;
        timer = 0;
        return true;
    }

    /// <summary>The current weather. The timers contain the progress of the current state, from 0 to 1.</summary>
    public struct Values
    {
        public PuddlesState puddlesState;

        /// <summary>The water level of the puddles, from about 0 (dry) to about 1 (full).</summary>
        public float puddlesValue;
        public float rainWaitTimer;
        public SnowState snowState;
        public float snowWaitTimer;

        /// <summary>The duration of the current snowfall in seconds.</summary>
        public float snowFillTime;
        public StormState blizzardState;
        public float blizzardWaitTimer;
    }

    public enum PuddlesState
    {
        /// <summary>It rains, and the puddles fill up.</summary>
        Filling,

        /// <summary>It rains, and the puddles are full.</summary>
        Wet,
        Drying,
        Dry,
    }

    public enum SnowState
    {
        Clear,
        Snowfall,
    }

    /// <summary>Whether a blizzard or a thunderstorm is active.</summary>
    public enum StormState
    {
        Blowing,
        Calm,
    }
}
