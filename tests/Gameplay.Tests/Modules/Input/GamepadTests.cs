using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Matches;

namespace Gameplay.Tests.Modules.Input;

/// <summary>The tests use the map Two Fords: on its left the player has building 0, with 1 to its upper right and 2 to its lower right.</summary>
public class GamepadTests
{
    private static readonly Vector2 up = new(0, -1), down = new(0, 1), right = new(1, 0);

    private readonly PlayedMatch match = new();

    public GamepadTests()
    {
        match.points[0].garrison.value = 40; // more than in the other buildings
        match.driver.PressPad(PadButton.Down); // from now on the player uses a gamepad
    }

    private PointInfo? target => match.order?.target;

    [Fact]
    public void AFlickChoosesTheNextOwnBuildingOnThatSide()
    {
        Assert.Equal([0], match.selected);
        Flick(up, 1);
        Flick(right, 1); // the buildings there belong to others
        Flick(down, 0);
        Flick(down, 2);

        void Flick(Vector2 way, int chosen)
        {
            match.driver.PushStick(way);
            Assert.Equal([chosen], match.selected);
        }
    }

    [Fact]
    public void AHeldStickLeadsACursorThatComesToRestOnABuilding()
    {
        var way = match.points[2].position - match.points[0].position;
        match.driver.PushStick(new(way.x, -way.y), 0.35f);
        Assert.Equal([2], match.selected);
        match.driver.PushStick(right, 0.35f); // the player has no building there
        Assert.Equal([2], match.selected);
    }

    /// <summary>This works however long the stick is held, until the cursor gets near another building.</summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.3f)]
    [InlineData(0.4f)]
    [InlineData(0.5f)]
    public void StickPushSelectsDistantBuildingWhateverItsDuration(float seconds)
    {
        KeepOnly(0, 11);
        match.driver.PushStick(right, seconds);
        Assert.Equal([11], match.selected);
    }

    [Fact]
    public void ReversingStickKeepsSelection()
    {
        KeepOnly(0, 11);
        match.driver.Send(new(InputKind.PadStick) { position = right });
        match.driver.Run(0.3f);
        match.driver.PushStick(-right, 0.2f);
        Assert.Equal([0], match.selected);
    }

    [Fact]
    public void HeldOrderTriggerLetsButtonsSendUnitsToTarget()
    {
        match.driver.HoldPad(PadButton.RightTrigger);
        Assert.Equal(1, target?.index); // the nearest target is chosen first
        match.driver.PushStick(right);
        Assert.Equal((4, 40), (target?.index, match.order!.unitsCount));
        match.driver.PressPad(PadButton.North);
        Assert.Equal([(0, 4)], match.marches);
        Assert.Equal(0.5f, match.gameplay.playerInput!.share.percent);
        Assert.Equal((int)match.points[0].garrison.value, match.order!.unitsCount); // the number of units that the button for sending all would send
        match.driver.PressPad(PadButton.South);
        match.driver.ReleasePad(PadButton.RightTrigger);
        Assert.Null(match.order);

        match.driver.PushStick(up);
        match.driver.HoldPad(PadButton.RightTrigger);
        match.driver.PressPad(PadButton.South); // the target is still the same
        Assert.Equal([(0, 4), (1, 4)], match.marches);
    }

    [Fact]
    public void OrderIsCancelledWhenSelectedBuildingIsLost()
    {
        match.driver.HoldPad(PadButton.RightTrigger);
        match.points[0].SetOwner(match.battle.players.players[1]);
        match.driver.PressPad(PadButton.South);
        Assert.Empty(match.marches);
        Assert.Equal([1], match.selected);
    }

    [Fact]
    public void ShoulderButtonUpgradesOnlyInBuildingMenu()
    {
        match.driver.PressPad(PadButton.LeftShoulder);
        Assert.False(match.points[0].upgradeData.upgrading);
        match.driver.PressPad(PadButton.South);
        Assert.True(match.isMenuOpen);
        match.driver.PressPad(PadButton.LeftShoulder);
        Assert.True(match.points[0].upgradeData.upgrading);
        Assert.False(match.isMenuOpen);
        match.driver.PressPad(PadButton.South);
        Assert.True(match.isMenuOpen);
        match.driver.PressPad(PadButton.East);
        Assert.False(match.isMenuOpen || WindowSystem.IsOpen<PopupMenuScreen>());
    }

    [Fact]
    public void TheButtonThatEndsAPauseDoesNothingInTheMatch()
    {
        match.driver.PressPad(PadButton.Start);
        match.driver.Settle();
        Assert.Equal(Battle.Status.Paused, match.battle.status);
        match.driver.PressPad(PadButton.South); // continues the match
        Assert.Equal(Battle.Status.Started, match.battle.status);
        Assert.False(match.isMenuOpen);
    }

    [Fact]
    public void AnEmotionIsShownWhileItsButtonIsHeld()
    {
        match.driver.HoldPad(PadButton.Back);
        match.driver.PressPad(PadButton.South);
        match.driver.ReleasePad(PadButton.Back);
        match.driver.Run(0.1f);
        Assert.Equal(3, match.me.values.lastEmotion);
        Assert.Empty(match.marches);
    }

    [Fact]
    public void QuickPressesMeanTheSameOnASlowMachine()
    {
        var (order, all) = (new InputEvent(InputKind.PadDown) { padButton = PadButton.RightTrigger },
            new InputEvent(InputKind.PadDown) { padButton = PadButton.South });
        match.driver.SendInSlowFrame(order, all, all with { kind = InputKind.PadUp }, order with { kind = InputKind.PadUp });
        Assert.Equal([(0, 1)], match.marches);
        Assert.False(match.isMenuOpen);
        match.driver.SendInSlowFrame(new(InputKind.PadStick) { position = up }, new(InputKind.PadStick));
        match.driver.Run();
        Assert.Equal([1], match.selected);
    }

    private void KeepOnly(params int[] own)
    {
        foreach (var point in match.points) point.SetOwner(match.battle.players.players[own.Contains(point.index) ? 0 : 1]);
    }
}
