using Stage.Texts;

namespace Gameplay.Tests.HUD;

public class ScriptMessagesTests
{
    /// <summary>Soldiers can't march during tea. Whoever aims meanwhile mustn't read that after it.</summary>
    [Fact]
    public void AMessageEndsWithTheMomentThatItDescribes()
    {
        var match = PlayedMatch.On("maps/five-oclock");
        var tea = Localization.Get("FiveOClock|Tea");
        while (!match.driver.Dump().Contains(tea)) match.driver.Run(1);
        match.me.SetEnergyLevel(1000);
        match.gameplay.playerInput!.skills.ToggleSkill(0);
        match.driver.Run(8);
        match.gameplay.playerInput.skills.DeselectCard();
        match.driver.Run(1);
        Assert.DoesNotContain(tea, match.driver.Dump());
    }
}
