using VL2.Gameplay.Scene.Skills;

namespace Game.Tests.Gameplay.Scene;

public class CastSignTests
{
    private readonly PlayedMatch match = new("battle/aim-place");

    [Fact]
    public void OneSignStaysAsLongAsTheSkill()
    {
        match.me.ActivateSkillElement(0, 0, PlayedMatch.freeLand); // a balloon, for 12 seconds
        match.driver.Run(0.5f);
        var sign = Assert.Single(match.gameplay.FindAllDown<CastSign>());
        match.driver.Run(11);
        Assert.Equal([sign], match.gameplay.FindAllDown<CastSign>());
        match.driver.Run(1.5f);
        Assert.Empty(match.gameplay.FindAllDown<CastSign>());
    }
}
