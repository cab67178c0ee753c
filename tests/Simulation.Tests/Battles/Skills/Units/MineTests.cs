using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Skills.TestMeeting;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class MineTests
{
    /// <summary>Four units reach the mine after 4 seconds.</summary>
    [Theory]
    [InlineData("enemies", 4)]
    [InlineData("friends", 0)]
    [InlineData("the skill has been ended", 0)]
    [InlineData("the time of the mine is over", 4)]
    [InlineData("nobody treads on it", 0)]
    public void MineExplodesOnlyForEnemiesOrAtItsTimeout(string story, int dead)
    {
        var mines = new PositionMines
        {
            minesCount = 1,
            detectionRange = story is "nobody treads on it" or "the time of the mine is over" ? 0 : 60,
            explosionRange = 150,
            timeout = story == "the time of the mine is over" ? 4.4f : 20,
        };
        var card = Card(new SkillUnitsFilter { inRange = 10 }, story == "the skill has been ended" ? 1 : 21, mines);
        var battle = Create(setUp: match => match.skills = [card]);
        var caster = battle.players.players[story == "friends" ? 0 : 1];
        Cast(caster, default);
        var group = Send(battle, 4);
        Advance(battle, 6);
        Assert.Equal(dead, CountDead(group));
        Assert.Equal((dead, dead),
            (caster.stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerSkills), caster.stats.Get(PlayerStatistic.Key.SkillSlot1AffectedUnits)));
        Assert.Equal(story is "friends" or "nobody treads on it", battle.skills.FindEffects<PositionMines.Modificator>().Count > 0);
    }

    [Fact]
    public void MinesLieWithinRangeAndAreRepeatableAfterRollback()
    {
        var mines = new PositionMines { minesCount = 30, timeout = 9, explosionRange = 60 };
        var battle = Create(setUp: match => match.skills = [Card(new SkillUnitsFilter { inRange = 100 }, 10, mines)]);
        Cast(battle.players.players[1], default);
        battle.Run(2);
        var places = battle.environment.skillObjects.GetSkillObjects().Select(mine => mine.position).ToList();
        Assert.Equal(30, places.Count);
        Assert.All(places, place => Assert.InRange(place.magnitude, 0, 100));
        Assert.InRange(places.Max(place => place.magnitude), 50, 100);
        var group = Send(battle, 30);
        AssertRepeatable(battle, 250);
        Assert.InRange(CountDead(group), 10, 30);
    }

    [Fact]
    public void UnitsThatBecomeMinesTakeOneEnemyEach()
    {
        var meeting = new TestMeeting(new UnitsMines { affectFilter = Enemies(200) }, duration: 0);
        Assert.Empty(Units(meeting.own));
        Advance(meeting.battle, 3);
        Assert.Equal(5, CountDead(meeting.foreign));
        Assert.Empty(meeting.battle.environment.skillObjects.GetSkillObjects());
        Assert.Equal(0, meeting.player.stats.Get(PlayerStatistic.Key.UnitsDeadBySkills));
    }

    [Fact]
    public void UntriggeredUnitMineExplodesAtItsTimeout()
    {
        var meeting = new TestMeeting(new UnitsMines
        {
            affectFilter = Enemies(0),
            selfDestructionTimeout = 2,
            selfDestructionFluctuation = 0.5f,
            rangeDestroyFilter = Enemies(-1),
            addiditionalUnitsCanBeDestroyedInRange = 1,
        }, duration: 0);
        Advance(meeting.battle, 1.4f);
        Assert.Equal(0, CountDead(meeting.foreign));
        Advance(meeting.battle, 1.2f);
        Assert.Equal(5, CountDead(meeting.foreign));
    }
}
