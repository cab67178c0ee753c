using System.Globalization;
using KX.Engine;

namespace VL2.DeveloperConsole.Topics;

/// <summary>The speed of the game and of the current match.</summary>
[Topic("time")]
internal sealed class TimeTopic
{
    private const float Fastest = 100;

    [Command("Set current game time")]
    public void Set(float time)
    {
        CurrentMatch.Check();
        if (!(time >= 0 && time <= Fastest)) throw new FormatException($"The time can run from 0 to {Fastest} times as fast");
        Frame.TimeScale = time;
        CurrentMatch.current?.battle.clock.timeScale = time;
    }

    [Command("Prints current game time")]
    public string Get() => string.Create(CultureInfo.InvariantCulture, $"Current: {Frame.TimeScale}");
}
