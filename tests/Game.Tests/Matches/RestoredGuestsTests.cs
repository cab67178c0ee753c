using Gameplay.Tests;
using Stage.Input;

namespace Game.Tests.Matches;

/// <summary>Two players return to their match after a restart of the game, which doesn't know any more who used which gamepad.</summary>
public sealed class RestoredGuestsTests
{
    [Fact]
    public void GuestsReclaimTheirGamepadsAfterRestart()
    {
        const int friend = 5;
        var match = new PlayedMatch("battle/friends/led-back", ownPoints: 0);
        Assert.Contains("Your gamepad is gone", match.driver.Dump());
        match.driver.PressPad(PadButton.South, friend);
        match.driver.Run(1);
        Assert.DoesNotContain("Your gamepad is gone", match.driver.Dump());
        match.driver.HoldPad(PadButton.RightTrigger, friend);
        Assert.Equal([false, true], match.gameplay.playerInputs.Select(playerInput => playerInput.pad.IsDown(PadButton.RightTrigger)));
    }
}
