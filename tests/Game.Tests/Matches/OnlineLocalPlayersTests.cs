using Gameplay.Tests;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Input;
using VL2.Matches;

namespace Game.Tests.Matches;

/// <summary>Two players on one machine in a match led by a server. It can't be paused, and neither may cover the other's view with a menu.</summary>
public sealed class OnlineLocalPlayersTests
{
    private const int First = 0, Friend = 8;

    private readonly PlayedMatch match = new("battle/friends/led-2", ownPoints: 0);

    public OnlineLocalPlayersTests()
    {
        driver.PressPad(PadButton.South, Friend); // the friend's gamepad is back
        driver.PressPad(PadButton.South, First); // assigned to the first player, which closes the question
        driver.Run(1);
    }

    private Driver driver => match.driver;

    private IReadOnlyList<PlayerInput> playerInputs => match.gameplay.playerInputs;

    [Theory]
    [InlineData(First)]
    [InlineData(Friend)]
    public void GiveUpQuestionAppearsInPlayersOwnCorner(int pad)
    {
        driver.PressPad(PadButton.Start, pad);
        driver.PressPad(PadButton.North, pad); // too early to have read the question
        driver.Run(1);
        Assert.Contains("Raise the white flag?", driver.Dump());
        Assert.IsType<HUDScreen>(WindowSystem.Current);
        driver.PressPad(PadButton.South, pad);
        driver.Run(1);
        Assert.DoesNotContain("Raise the white flag?", driver.Dump());
        Assert.DoesNotContain(playerInputs, playerInput => playerInput.player.values.dead);

        driver.PressPad(PadButton.Start, pad);
        driver.Run(1);
        driver.PressPad(PadButton.North, pad);
        driver.Run(0.5f);
        Assert.Equal([pad == First, pad == Friend], playerInputs.Select(playerInput => playerInput.player.values.dead));
    }

    [Fact]
    public void GuestCanPlayWhileFirstPlayersMenuIsOpen()
    {
        driver.Key(Key.Escape);
        driver.Run(1);
        driver.PushStick(new(-1, 0), pad: Friend);
        driver.HoldPad(PadButton.RightTrigger, Friend);
        driver.PressPad(PadButton.South, Friend);
        driver.Run(0.5f);
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        List<Player> marching = [];
        foreach (var group in match.battle.units.groups) marching.Add(group.owner);
        Assert.Equal([playerInputs[1].player], marching);
    }

    [Fact]
    public void LostGamepadIsReportedInPlayersOwnCorner()
    {
        driver.Send(new(InputKind.PadGone) { pad = Friend });
        var tick = match.battle.tick;
        driver.Run(1);
        Assert.Contains("Your gamepad is gone", driver.Dump());
        Assert.IsType<HUDScreen>(WindowSystem.Current);
        Assert.True(match.battle.tick > tick + 25);
        driver.PressPad(PadButton.North, Friend);
        driver.Run(1);
        Assert.DoesNotContain("Your gamepad is gone", driver.Dump());
        Assert.Empty(match.battle.network.playedCommands);
        driver.PressPad(PadButton.North, Friend);
        driver.Run(1);
        Assert.Single(match.battle.network.playedCommands);
    }

    /// <summary>
    /// With the trigger held the button sends soldiers, without it the button rebuilds the village. A gamepad that disconnects must do neither.
    /// </summary>
    [Fact]
    public void ADisconnectingGamepadGivesNoCommand()
    {
        foreach (var point in match.points) point.garrison.value = 50; // enough to pay builders
        driver.HoldPad(PadButton.RightTrigger, Friend);
        driver.stage.Post(new(InputKind.PadDown) { pad = Friend, padButton = PadButton.North });
        foreach (var button in new[] { PadButton.RightTrigger, PadButton.North })
            driver.stage.Post(new(InputKind.PadUp) { pad = Friend, padButton = button });
        driver.Send(new(InputKind.PadGone) { pad = Friend });
        driver.Run(1);
        Assert.Empty(match.battle.network.playedCommands);
    }
}
