using KX;
using KX.Engine;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace Simulation.Tests.Battles.Skills;

public class CastingTests
{
    private readonly PointsSuppressDefense breach = new() { supressDefenseCoefficient = 0.4f };

    [Fact]
    public void ASkillCostsEnergyActsForItsTimeAndIsReadyAgainLater()
    {
        var battle = Load(breach);
        var (player, target) = (battle.players.players[0], battle.gameplay.points[1]);
        player.SetEnergyLevel(50);
        player.ActivateSkillElement(0, 0, target.position);
        player.ActivateSkillElement(0, 0, target.position); // the skill is on cooldown
        Assert.Equal(40, player.energy.skillEnergy);
        Assert.Equal(1, player.stats.Get(PlayerStatistic.Key.SkillSlot1));

        battle.Run(10);
        Assert.Equal(0.4f, target.defence.values.suppressDefenseCoefficient);
        battle.Run(60);
        Assert.Equal(0, target.defence.values.suppressDefenseCoefficient);
        Assert.Empty(target.modificators);

        var skill = battle.skills.FindItemBySlotIndex(player, 0)!;
        Assert.True(skill.cooldown > 0 && !skill.CanBeActivated(true));
        battle.Run(85);
        Assert.True(skill.CanBeActivated(true));
    }

    /// <summary>No player can cast skills in such a match. Skills that the match itself casts don't belong to a player.</summary>
    [Fact]
    public void SkillsCantBeCastWithManualMorale()
    {
        var match = new TestMatch { skills = [TestBuildingSkill.Card(breach)], startParameters = new() { manualMorale = true } };
        var battle = match.Add(0, 0, 1, 20).Add(600, 0, 2, 10).Load();
        foreach (var player in battle.players.players)
        {
            var skill = battle.skills.FindItemBySlotIndex(player, 0)!;
            skill.skillInfo!.skillDescription!.cost = 0;
            TestSkill.Cast(player, battle.gameplay.points[0].position);
            Assert.False(skill.CanBeActivated(checkCooldown: false));
        }
        Assert.Empty(battle.skills.history.all);
        var first = battle.players.players[0];
        var ofTheMatch = new SkillData { items = battle.skills.FindItemBySlotIndex(first, 0)!.skillData.items };
        Assert.True(battle.skills.StartSkillForPlayer(first, battle.gameplay.points[0].position, ofTheMatch));
    }

    /// <summary>Anyone can upload a map with such a skill to a server, which keeps its log for months.</summary>
    [Fact]
    public void ServersDontLogMeasurementsOfSkills()
    {
        var battle = Load(new PointsDefenseCalculation { recalculateCooldown = -1 });
        var told = new List<LogLevel>();
        Log.Written += Note;
        battle.players.players[0].SetEnergyLevel(50);
        battle.players.players[0].ActivateSkillElement(0, 0, battle.gameplay.points[1].position);
        battle.Run(10);
        Log.Written -= Note;
        Assert.NotEmpty(told);
        Assert.All(told, level => Assert.Equal(LogLevel.Debug, level));

        void Note(LogLevel level, string text, Exception? error)
        {
            if (text.Contains("unitsCount")) told.Add(level);
        }
    }

    [Fact]
    public void ASkillThatHitsNobodyCostsNothing()
    {
        var battle = Load(breach);
        var player = battle.players.players[0];
        player.SetEnergyLevel(50);
        player.ActivateSkillElement(0, 0, new Vector2(0, 900));
        battle.Run(1);
        Assert.True(player.energy.skillEnergy > 50 && battle.skills.FindItemBySlotIndex(player, 0)!.cooldown <= 0);
    }

    /// <summary>Smoke on the road lets its player see into the building beside it, but its position is still on the road.</summary>
    [Fact]
    public void SkillHistoryKeepsCastPositionDespiteOtherTargets()
    {
        var spy = new PointsSpy
        {
            executeFilterEnabled = true, ignoreSkillFilter = true,
            executeFilter = new SkillPointsFilter { ownerFilter = PlayersModule.PlayersFilter.Enemies },
        };
        var battle = TestMarch.Create(setUp: match => match.skills = [TestSkill.Card(new SkillUnitsFilter(), 5, new PositionPlaceholder(), spy)]);
        TestSkill.Cast(battle.players.players[0], new(300, 0));
        battle.Run(1);
        Assert.True(TestMarch.Point(battle, 1).modificators.Single().isShowingCount);
        Assert.Equal(new(300, 0), battle.skills.history.all.Single().position);
    }

    /// <summary>A lesson can allow a single use of a skill. A special skill isn't paid with energy, but waits for its player.</summary>
    [Theory]
    [InlineData(1, false, 40)]
    [InlineData(0, false, 50)]
    [InlineData(-1, true, 50)]
    public void UsesLeftOrSpecialFlagLimitsCasting(int usesLeft, bool isSpecial, float energyLeft)
    {
        var battle = Load(breach);
        var (player, target) = (battle.players.players[0], battle.gameplay.points[1]);
        var skill = battle.skills.FindItemBySlotIndex(player, 0)!;
        skill.values.usesLeft = usesLeft;
        skill.skillData.isSpecial = isSpecial;
        player.SetEnergyLevel(50);
        player.ActivateSkillElement(0, 0, target.position);
        Assert.Equal(energyLeft, player.energy.skillEnergy);
        Assert.Equal(usesLeft == 0 ? 0 : 1, target.modificators.Count());
        Assert.False(skill.CanBeActivated(checkCooldown: false));
    }

    [Fact]
    public void CapturedBuildingLosesItsSkillEffects()
    {
        var battle = Load(breach, new PointsWarChains());
        var (player, target) = (battle.players.players[0], battle.gameplay.points[1]);
        player.SetEnergyLevel(50);
        player.ActivateSkillElement(0, 0, target.position);
        battle.Run(5);
        target.owner.MoveUnits([target], battle.gameplay.points[0], 1);
        Assert.Equal(0, CountGroups(battle));
        target.Enter(player, 50);
        Assert.Equal((0, 0), (target.modificators.Count(), target.defence.values.suppressDefenseCoefficient));
        target.owner.MoveUnits([target], battle.gameplay.points[2], 1);
        Assert.Equal(1, CountGroups(battle));
    }

    private static int CountGroups(Battle battle)
    {
        var count = 0;
        foreach (var _ in battle.units.groups) count++;
        return count;
    }

    private static Battle Load(params SkillModificatorInfoBase[] effects)
    {
        var filter = new SkillPointsFilter { inRange = 100, oneNearest = true, ownerFilter = PlayersModule.PlayersFilter.Enemies };
        return new TestMatch { skills = [TestSkill.Card(filter, 2, effects)] }.Add(0, 0, 1, 5).Add(300, 0, 2, 20).Add(600, 0, 2, 20).Load();
    }
}
