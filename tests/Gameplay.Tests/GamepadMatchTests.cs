using Game.Tests;
using Playthrough;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Matches;
using static VL2.Gameplay.Battle.Results;

namespace Gameplay.Tests;

/// <summary>A player with only a gamepad opens the first map, wins the match and returns to the maps.</summary>
public class GamepadMatchTests
{
    /// <summary>The longest time of the battle in minutes.</summary>
    private const int Longest = 15;

    private readonly Driver driver = new();

    private static GameplayComponent match => WindowSystem.Find<GameplayScreen>()!.gameplay;

    [Fact]
    public void MatchCanBeWonWithGamepadOnly()
    {
        WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(GameContent.Load()));
        driver.Settle();
        driver.PressPad(PadButton.Down); // the first press only shows the selection
        driver.PressPad(PadButton.Right);
        driver.PressPad(PadButton.Right); // past the cards for new maps
        Press<MapScreen>(PadButton.South);
        Press<HUDScreen>(PadButton.South);
        Assert.Equal(Battle.Status.Started, match.battle.status);

        var winningStrategy = new WinningStrategy(match.actor!, Send);
        while (match.battle.status == Battle.Status.Started && match.battle.time.GetBattleTime() < 60 * Longest)
        {
            winningStrategy.Play();
            driver.Run(1, frameTime: 0.1f);
            if (WindowSystem.Current is HintsScreen) Press<HUDScreen>(PadButton.South); // the first ford opens an explanation
        }
        Assert.Equal(LocalStatus.Victory, match.battle.results.localPlayerStatus);
        driver.Run(5);
        Press<MapListScreen>(PadButton.East);
    }

    /// <summary>Sends half of the garrison.</summary>
    private void Send(PointInfo from, PointInfo to) => new GamepadCommands(driver, match).Send(from, to, PadButton.North);

    private void Press<T>(PadButton button) where T : LayoutWindow
    {
        driver.PressPad(button);
        driver.Settle();
        Assert.IsType<T>(WindowSystem.Current);
    }
}
