/*
 * Checks that a match changes through its commands alone. Open shows a gallery scene and attaches
 * a guard to its battle. One test then replays the played commands in a battle without display and
 * compares the final states. The other changes a garrison directly and expects the next run to
 * throw.
 */
using Game.Tests;
using Stage.Drawing;
using Stage.Testing;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Matches;

namespace Gameplay.Tests;

/// <summary>Tests matches between bots, together with everything that displays them.</summary>
public class StateChangeGuardTests
{
    private const float TickTime = 0.033f;

    private readonly Pictures pictures = GameContent.Load();

    /// <summary>
    /// These matches use each kind of bot and all features of maps. Replayed without any display, the same commands must lead to the same match.
    /// </summary>
    [Theory]
    [InlineData("battle/market-cross")]
    [InlineData("battle/tower-isles")]
    [InlineData("battle/thunder-heath")]
    [InlineData("battle/frozen-ring")]
    [InlineData("battle/blossom-pass")]
    public void DisplayingAMatchDoesntChangeIt(string scene)
    {
        var driver = new Driver(640, 360);
        var battle = Open(driver, scene);
        // Draws 30 times, once after every two seconds of play, so that drawing is covered as well
        // as running.
        for (var seconds = 0; seconds < 60; seconds += 2)
        {
            driver.Run(2, TickTime);
            driver.Draw(pictures).Dispose();
        }
        // Without any commands, the comparison would say nothing about replaying them.
        Assert.NotEmpty(battle.network.playedCommands);
        var unseen = new Battle(battle.setup with { mode = Battle.Mode.Replay });
        unseen.Load();
        unseen.Start();
        ReplayData.Of(battle).PlayIn(unseen);
        Assert.Null(unseen.currentState.FindDifference(battle.currentState));
    }

    [Fact]
    public void AChangeWithoutACommandIsFound()
    {
        var driver = new Driver(640, 360);
        var battle = Open(driver, "battle/two-fords");
        driver.Run(1, TickTime);
        battle.gameplay.points[0].garrison.value++;
        Assert.Throws<InvalidOperationException>(() => driver.Run());
    }

    private Battle Open(Driver driver, string scene)
    {
        VL2.Gallery.Scene.Find(scene)!.Open(driver.stage, pictures);
        driver.Settle();
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        // The guard comes after the scene has settled, and before the caller runs the match.
        battle.guard = new(battle);
        return battle;
    }
}
