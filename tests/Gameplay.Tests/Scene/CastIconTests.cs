using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Scene.Skills;

namespace Gameplay.Tests.Scene;

public class CastIconTests
{
    private readonly PlayedMatch match = new("battle/aim-place");

    [Fact]
    public void CastIconStaysAsLongAsSkillLasts()
    {
        match.me.ActivateSkillElement(0, 0, PlayedMatch.freeLand); // this balloon stays for some time
        match.driver.Run(0.5f);
        var sign = Assert.Single(match.gameplay.FindAllInChildren<CastIcon>());
        var seconds = 0;
        for (; match.battle.skills.FindEffects<PositionFlyingTower.Modificator>().Count > 0; seconds++)
        {
            Assert.Equal([sign], match.gameplay.FindAllInChildren<CastIcon>());
            match.driver.Run(1);
        }
        Assert.InRange(seconds, 5, 60);
        match.driver.Run(0.5f);
        Assert.Empty(match.gameplay.FindAllInChildren<CastIcon>());
    }

    /// <summary>There is no room for the sign above a place at the upper edge. The panels are beside the middle of that edge.</summary>
    [Theory]
    [InlineData(0.55f, 150)]
    [InlineData(0.99f, 60)]
    public void CastIconStaysOnScreenAtItsEdge(float part, float least)
    {
        var view = match.gameplay.camera.view;
        match.me.ActivateSkillElement(0, 0, new(view.x + part * view.width, view.yMax - 20));
        match.driver.Run(0.8f);
        var sign = Assert.Single(match.gameplay.FindAllInChildren<CastIcon>());
        Assert.InRange(sign.position.y, least, match.gameplay.size.y / 3);
        Assert.InRange(sign.position.x, 30, match.gameplay.size.x - 30);
    }
}
