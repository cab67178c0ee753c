using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Gameplay;

namespace Game.Tests.Gameplay.Scene;

public class SkillsViewTests
{
    private readonly PlayedMatch match = new();

    private PointInfo target => match.points.Find(point => point.owner != match.me)!;

    [Fact]
    public void AnEffectIsSeenAtItsTargetUntilItEnds()
    {
        Cast();
        match.driver.Run(1);
        Assert.Equal(target.position.x, Assert.Single(FindChains()).position.x);
        match.driver.Run(7);
        Assert.Empty(FindChains());
    }

    /// <summary>A late command can show that a cast never was.</summary>
    [Fact]
    public void AnEffectGoesWhenTheMatchIsTakenBackToBeforeIt()
    {
        var before = match.battle.SaveState();
        Cast();
        match.driver.Run(0.5f);
        Assert.Single(FindChains());
        match.battle.RestoreState(before);
        match.driver.Run(0.5f);
        Assert.Empty(FindChains());
    }

    private void Cast()
    {
        var skill = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.name == "skills/chains")!.skill!.skillDescription!.skillResource!;
        match.battle.skills.StartSkillForPlayer(match.me, target.position, skill, checkCooldown: false);
    }

    private IEnumerable<Quad> FindChains()
        => match.gameplay.FindAllDown<Swarm>().SelectMany(swarm => swarm.Quads.ToArray()).Where(quad => quad.picture.id.name == "effect/skill/chain");
}
