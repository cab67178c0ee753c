using VL2.Gameplay.Scene.Skills;

namespace Game.Tests.Gameplay.Scene;

public class CastSignTests
{
    private readonly PlayedMatch match = new("battle/skills");

    [Fact]
    public void OneSignStaysAsLongAsTheSkill()
    {
        match.me.ActivateSkillElement(0, 0, match.points[6].position); // chains, for 6 seconds
        match.driver.Run(0.5f);
        var sign = Assert.Single(match.gameplay.FindAllDown<CastSign>());
        match.driver.Run(5);
        Assert.Equal([sign], match.gameplay.FindAllDown<CastSign>());
        match.driver.Run(1.5f);
        Assert.Empty(match.gameplay.FindAllDown<CastSign>());
    }
}
