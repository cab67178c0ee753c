using Stage.Input;
using VL2.Gameplay;
using VL2.Gameplay.HUD;

namespace Gameplay.Tests.HUD;

public class CursorsManagerTests
{
    private readonly PlayedMatch match = new();

    [Fact]
    public void CursorShowsWhatClickWouldDo()
    {
        match.driver.Move(match.At(PlayedMatch.freeLand));
        Assert.Equal("cursor/arrow", Look());
        match.driver.Move(match.At(0));
        match.driver.Key(Key.Digit2); // the other share of soldiers
        Assert.Equal("cursor/drag", Look());
        match.Drag(match.At(0), match.At(5));
        Assert.Equal("cursor/grab", Look());
        match.driver.Release(match.At(5));
        match.gameplay.hud!.OnBackAction();
        match.driver.Move(match.driver.Find("Continue").placeOnStage.center);
        Assert.Equal("cursor/hand", Look());
    }

    /// <summary>Otherwise the player would seem to take soldiers out of their own building.</summary>
    [Fact]
    public void AimCursorIsShownOverOwnBuildings()
    {
        var aiming = new PlayedMatch("battle/aim-tunnel");
        aiming.driver.Move(aiming.At(0));
        Assert.Equal("cursor/aim", Look());
        aiming.gameplay.playerInput!.skills.DeselectCard();
        aiming.driver.Run(0.1f);
        Assert.Equal("cursor/drag", Look());
    }

    [Fact]
    public void CursorIsHiddenDuringGamepadUse()
    {
        match.driver.Send(new(InputKind.PadDown) { padButton = PadButton.Down });
        Look();
        Assert.True(MouseCursor.isHidden);
        match.driver.Move(match.At(0));
        Look();
        Assert.False(MouseCursor.isHidden);
    }

    [Theory]
    [InlineData(0.25f, "cursor/share-25")]
    [InlineData(0.5f, "cursor/share-50")]
    [InlineData(0.75f, "cursor/share-75")]
    [InlineData(0.76f, "cursor/share-100")]
    public void CursorShowsShareOfUnitsToSend(float percent, string sign)
    {
        match.gameplay.playerInput!.share.SetPercent(percent);
        Look();
        Assert.Equal(sign, MouseCursor.sign.name);
        match.battle.AddFlags(BattleFlags.NoPercentChooser);
        Look();
        Assert.True(MouseCursor.sign.isEmpty);
    }

    private static string? Look()
    {
        new CursorsManager().UpdateTick(0);
        return MouseCursor.picture.name;
    }
}
