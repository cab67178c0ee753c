using KX;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;

namespace Gameplay.Tests.HUD;

public class EffectSignsTests
{
    private readonly PlayedMatch match = new("battle/skills");

    private Vector2[] signs => [.. match.gameplay.layers.signs.FindAllDown<Sprite>()
        .Where(sprite => sprite.picture?.id == "sign/lasting").Select(sprite => sprite.parent!.position)];

    [Fact]
    public void EachSkillOnABuildingHasASignUntilItEnds()
    {
        var target = match.points.Find(point => point.owner.info.isNeutral)!;
        Cast(0, target);
        Cast(4, target);
        match.driver.Run(1);
        Assert.InRange(Vector2.Distance(signs[0], signs[1]), 28, 60); // side by side
        match.driver.Run(6);
        Assert.Empty(signs);
    }

    private void Cast(int slot, PointInfo target)
    {
        match.me.SetEnergyLevel(1000);
        match.me.ActivateSkillElement(slot, 0, target.position);
    }
}
