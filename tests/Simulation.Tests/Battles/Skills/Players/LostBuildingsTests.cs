using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that help a player against attacks and after the loss of a building.</summary>
public class LostBuildingsTests
{
    [Fact]
    public void LostBuildingIsWeakenedUntilTimeoutOrRecapture()
    {
        var battle = Load(new PlayersLowerCaughtDefense { defenseChange = Times(0.5f), initialDelay = 1, effectTime = 2, period = 3 });
        battle.Take(point: 0, player: 1); // too early
        Advance(battle, 1.1f);
        Assert.Equal(1, ReadDefence(0));
        battle.Take(2, 1);
        Assert.Equal(0.5f, ReadDefence(2));
        battle.Take(3, 1); // too soon after the last building
        Assert.Equal((0.5f, 1), (ReadDefence(2), ReadDefence(3)));
        Advance(battle, 2.1f);
        Assert.Equal(1, ReadDefence(2));
        Advance(battle, 1.1f);
        battle.Take(4, 1);
        Assert.Equal(0.5f, ReadDefence(4));
        battle.Take(4, 0);
        Assert.Equal(1, ReadDefence(4));

        float ReadDefence(int point) => Point(battle, point).defence.values.personalDefenceValue;
    }

    [Fact]
    public void WhoHasLostABuildingStillSeesHowManyAreInside()
    {
        var battle = Load(new PlayersShowAmountCaught { initialDelay = 0 });
        var effect = Assert.Single(battle.players.players[0].modificators);
        Assert.False(effect.IsShowingCount(Point(battle, 2)));
        battle.Take(2, 1);
        Assert.Equal((true, false), (effect.IsShowingCount(Point(battle, 2)), effect.IsShowingCount(Point(battle, 3))));
        Advance(battle, 5.1f);
        Assert.False(effect.IsShowingCount(Point(battle, 2)));
    }

    [Fact]
    public void AlarmMarksMostAttackedBuildingUntilAttackersArrive()
    {
        var battle = Load(new PlayersNotifyAttacks { secondsInterval = 2 });
        Assert.Empty(FindAlarms());
        Send(battle, 4, from: 1, to: 0);
        Send(battle, 9, from: 1, to: 2);
        Advance(battle, 0.5f);
        Assert.Equal([2], FindAlarms());
        Advance(battle, 2);
        Assert.Equal([0, 2], FindAlarms());
        battle.RunUntil(() => FindAlarms().Count == 0);
        Assert.Equal(0, Point(battle, 0).fight.CountAttackers());

        List<int> FindAlarms()
            => [.. battle.gameplay.points.Where(point => point.GetFirstOrDefaultModificator<PlayersNotifyAttacks.Modificator>() != null)
                .Select(point => point.index)];
    }

    /// <summary>Loads a match in which all buildings except the second belong to the first player, who has cast the skill for a minute.</summary>
    private static Battle Load(SkillModificatorInfoBase effect)
    {
        var card = Card(new SkillPlayersFilter { playerFilter = PlayersModule.PlayersFilter.Me }, 60, effect);
        var battle = new TestMatch { skills = [card] }.Add(-500, 0, 1, 20).Add(500, 0, 2, 40)
            .Add(-500, 300, 1, 20).Add(-500, -300, 1, 20).Add(-200, 300, 1, 20).Add(-200, -300, 1, 20).Load();
        Cast(battle.players.players[0], default);
        battle.Run(1);
        return battle;
    }
}
