using Stage.Input;

namespace Gameplay.Tests.Modules.Input;

/// <summary>Tests for a skill that lets the player give one command to a part of an enemy's garrison.</summary>
public class FollowingGarrisonTests
{
    private const int Foreign = 6;

    private readonly PlayedMatch match = new();

    [Theory]
    [InlineData("drag")]
    [InlineData("right button")]
    [InlineData("finger")]
    [InlineData("gamepad")]
    public void MesmerisedGarrisonObeysOneOrder(string way)
    {
        var driver = match.driver;
        match.points[Foreign].garrison.value = 40;
        if (way == "gamepad") driver.PressPad(PadButton.Down);
        match.Cast(match.me, "mesmerise", match.points[Foreign].position);
        driver.Run(0.2f);
        Assert.Equal([Foreign], match.selected);
        Assert.True(match.gameplay.perception.IsCountKnown(match.points[Foreign]));
        if (way == "drag")
        {
            match.Drag(match.At(Foreign), match.At(0));
            Assert.Equal(16, match.order!.unitsCount);
            driver.Release(match.At(0));
        }
        else if (way == "right button") match.Click(0, button: 1);
        else if (way == "finger")
        {
            driver.Touch(match.At(Foreign));
            driver.Slide(match.At(0));
            driver.Lift(match.At(0));
        }
        else
        {
            driver.HoldPad(PadButton.RightTrigger);
            driver.PressPad(PadButton.North);
        }
        Assert.Equal(Foreign, Assert.Single(match.marches).from);
        Assert.DoesNotContain(Foreign, match.selected);
        match.Drag(match.At(Foreign), match.At(0));
        driver.Release(match.At(0));
        Assert.Single(match.marches);
    }
}
