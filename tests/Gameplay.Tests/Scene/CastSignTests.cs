using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Scene.Skills;

namespace Gameplay.Tests.Scene;

public class CastSignTests
{
    private readonly PlayedMatch match = new("battle/aim-place");

    [Fact]
    public void OneSignStaysAsLongAsTheSkill()
    {
        match.me.ActivateSkillElement(0, 0, PlayedMatch.freeLand); // a balloon, for some time
        match.driver.Run(0.5f);
        var sign = Assert.Single(match.gameplay.FindAllDown<CastSign>());
        var seconds = 0;
        for (; match.battle.skills.FindEffects<PositionFlyingTower.Modificator>().Count > 0; seconds++)
        {
            Assert.Equal([sign], match.gameplay.FindAllDown<CastSign>());
            match.driver.Run(1);
        }
        Assert.InRange(seconds, 5, 60);
        match.driver.Run(0.5f);
        Assert.Empty(match.gameplay.FindAllDown<CastSign>());
    }
}
