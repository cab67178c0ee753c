using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace Simulation.Tests.Battles;

/// <summary>Tests the conditions and actions of scripts. The person has 50 units, and two skills that freeze and lock a building.</summary>
public class TriggerPartsTests
{
    public static TheoryData<ConditionInfoBase, Action<Battle>, Action<Battle>> conditions => new()
    {
        { new ConditionSkillEnergy { energy = 30 }, battle => battle.players.players[0].SetEnergyLevel(20),
            battle => battle.players.players[0].SetEnergyLevel(40) },
        { new ConditionSkillEnergy { energy = 30, seat = new() { color = RaceInfo.PlayerColor.Player2 } },
            battle => battle.players.players[0].SetEnergyLevel(40),
            battle => battle.players.players[1].SetEnergyLevel(40) },
        { new ConditionSkillUsed { skillType = SkillType.Freeze }, battle => Cast(battle, 1, on: 2), battle => Cast(battle, 0, on: 2) },
        { new ConditionSkillUsed { skillType = SkillType.Freeze, affectedBuildingIds = [1] }, battle => Cast(battle, 0, on: 2),
            battle => Cast(battle, 0, on: 1) },
        { new ConditionSkillStopped { skillType = SkillType.Freeze }, battle => Cast(battle, 0, on: 2), battle => battle.Run(100) },
    };

    [Theory]
    [MemberData(nameof(conditions), DisableDiscoveryEnumeration = true)]
    public void EachConditionHoldsOnlyAfterItsOwnEvent(ConditionInfoBase condition, Action<Battle> other, Action<Battle> meant)
    {
        var battle = Play(condition, new ActionShowNextPanel());
        other(battle);
        battle.Run(2);
        Assert.Equal(0, battle.triggers.shownPanels);
        battle.Run(200); // the cooldown is over
        meant(battle);
        battle.Run(2);
        Assert.Equal(1, battle.triggers.shownPanels);
    }

    public static TheoryData<ActionInfoBase, Func<Battle, object>, object> actions => new()
    {
        { new ActionAddSkillEnergy { energy = 30 }, battle => MathF.Round(battle.players.players[0].energy.skillEnergy), 30f },
        { new ActionSetMorale { morale = 40 }, ReadMorale, (40f, 0f) },
        { new ActionSetMorale { morale = 40, toEnemies = true }, ReadMorale, (0f, 40f) },
        { new ActionCaptureAllEnemyPoints(), battle => string.Join(" ", battle.gameplay.points.Select(point => point.owner.index)), "0 0 2" },
        { new ActionSetProductionCoefficient { productionCoefficient = 1.255f, pointIndex = [1] }, ReadProduction, "100 125 100" },
        { new ActionSetProductionCoefficient { productionCoefficient = 0.5f, allPoints = true }, ReadProduction, "50 50 50" },
    };

    [Theory]
    [MemberData(nameof(actions), DisableDiscoveryEnumeration = true)]
    public void EachActionTakesEffect(ActionInfoBase action, Func<Battle, object> read, object expected)
    {
        var battle = Play(new ConditionInstant(), action);
        battle.Run(1);
        Assert.Equal(expected, read(battle));
    }

    [Fact]
    public void SkillProductionBonusSurvivesScriptChange()
    {
        var card = TestSkill.Card(new SkillPointsFilter { inRange = 100 }, 2, new PointsProductionSpeedCoefficient { value = 50 });
        var match = new TestMatch { skills = [card] };
        match.Add(0, 0, 1, 10).Add(400, 0, 2, 10);
        ActionSetProductionCoefficient faster = new() { productionCoefficient = 2, allPoints = true };
        match.map.bot.triggerInfo = new()
        {
            groups = [new() { elements = [new() { conditions = [new ConditionUnitsMove()], actions = [faster] }] }],
        };
        var battle = match.Load();
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(2);
        battle.gameplay.points[0].garrison.Go(battle.gameplay.points[1], 1);
        battle.Run(5);
        Assert.Equal("250 200", ReadProduction(battle));
        battle.Run(100);
        Assert.Equal("200 200", ReadProduction(battle));
    }

    private static Battle Play(ConditionInfoBase condition, ActionInfoBase action)
    {
        var match = new TestMatch { skills = [Card(SkillType.Freeze), Card(SkillType.Lock)] }.Add(-400, 0, 1, 50).Add(400, 0, 2, 20)
            .Add(0, 300, 0, 5);
        match.map.bot.triggerInfo = new() { groups = [new() { elements = [new() { conditions = [condition], actions = [action] }] }] };
        return match.Load();
    }

    private static SlotSkillInfo Card(SkillType type)
    {
        var card = TestSkill.Card(new SkillPointsFilter { inRange = 100, ownerFilter = PlayersModule.PlayersFilter.EnemiesAndNeutral }, duration: 2,
            new PointsDefenseCoefficient());
        card.skillDescription!.skillResource!.botSkill = type;
        return card;
    }

    private static void Cast(Battle battle, int slot, int on) => TestSkill.Cast(battle.players.players[0], battle.gameplay.points[on].position, slot);

    private static object ReadMorale(Battle battle) => (battle.players.players[0].morale.moralePoints, battle.players.players[1].morale.moralePoints);

    private static object ReadProduction(Battle battle)
        => string.Join(" ", battle.gameplay.points.Select(point => point.houseModule.values.productionSpeedCoefficient));
}
