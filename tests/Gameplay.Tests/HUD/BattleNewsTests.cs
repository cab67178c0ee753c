using Stage.Texts;

namespace Gameplay.Tests.HUD;

public class BattleNewsTests
{
    /// <summary>Once no enemy is left, nobody needs to hear whose buildings are free to take.</summary>
    [Theory]
    [InlineData("maps/valley/goose-green", false)]
    [InlineData("maps/valley/three-bells", true)]
    public void SurrenderIsAnnouncedOnlyWhileEnemiesRemain(string map, bool isNews)
    {
        var match = PlayedMatch.On(map);
        match.driver.Run(1);
        match.battle.players.players.First(player => player != match.me).Surrender();
        match.driver.Run(1);
        Assert.Equal(isNews, match.driver.Dump().Contains("gives up: their buildings are free to take"));
    }

    /// <summary>Soldiers can't march during tea. Whoever aims meanwhile mustn't read that after it.</summary>
    [Fact]
    public void ExpiredScriptMessageDoesntReappearAfterAiming()
    {
        var match = PlayedMatch.On("maps/five-oclock");
        var tea = Localization.Get("FiveOClock|Tea");
        for (var second = 0; second < 120 && !match.driver.Dump().Contains(tea); second++) match.driver.Run(1);
        Assert.Contains(tea, match.driver.Dump());
        match.me.SetEnergyLevel(1000);
        match.gameplay.playerInput!.skills.ToggleSkill(0);
        match.driver.Run(8);
        match.gameplay.playerInput.skills.DeselectCard();
        match.driver.Run(1);
        Assert.DoesNotContain(tea, match.driver.Dump());
    }
}
