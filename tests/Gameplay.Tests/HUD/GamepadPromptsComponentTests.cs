using Stage.Input;

namespace Gameplay.Tests.HUD;

public class GamepadPromptsComponentTests
{
    private const string Send = "\"Hold: send soldiers\"", Cast = "\"Cast\"";

    [Fact]
    public void HeldTriggerWithSelectedCardPromptsToLetGo()
    {
        var match = new PlayedMatch("battle/skills");
        match.driver.SwitchToPad();
        match.driver.HoldPad(PadButton.LeftTrigger);
        match.me.SetEnergyLevel(1000);
        match.gameplay.playerInput!.skills.SelectCard(0);
        match.driver.Run(0.1f);
        Assert.Contains("\"Let go to aim\"", match.driver.Dump());
        match.driver.ReleasePad(PadButton.LeftTrigger);
        match.driver.Run(0.1f);
        Assert.Contains(Cast, match.driver.Dump());
    }

    /// <summary>Five cards leave no room between the panels.</summary>
    [Fact]
    public void GamepadPromptsDisappearOnceButtonsAreKnown()
    {
        var match = new PlayedMatch("battle/skills");
        var (controls, driver) = (match.gameplay.playerInput!, match.driver);
        Assert.DoesNotContain(Send, driver.Dump());
        var lowest = FindLowest();
        driver.SwitchToPad();
        driver.Run(2);
        Assert.True(FindLowest() < lowest - 20); // the map has moved up to make room
        for (var i = 0; i < 3; i++)
        {
            Assert.Contains(Send, driver.Dump());
            new GamepadCommands(driver, match.gameplay).Send(match.points[i], match.points[5], PadButton.South);
            (match.me.battle.skills.FindItemBySlotIndex(match.me, 0)!.cooldown, match.points[5].garrison.value) = (0, 50);
            match.me.SetEnergyLevel(1000);
            controls.skills.SelectCard(0);
            driver.Run(0.1f);
            Assert.Contains(Cast, driver.Dump());
            driver.PressPad(PadButton.South);
            driver.Run(0.1f);
        }
        Assert.DoesNotContain(Send, driver.Dump());

        float FindLowest() => match.points.Max(point => match.At(point.position).y);
    }
}
