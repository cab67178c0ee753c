using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Scripts;
using static VL2.Database.AI.TriggerInfo;
using static VL2.Database.AI.TriggerInfo.TriggerElement;

namespace Simulation.Tests.Battles;

public class TriggerTests
{
    private const int Second = 31;

    private readonly TestMatch match = new TestMatch().Add(-400, 0, 1, 50).Add(0, 0, 0, 1).Add(400, 0, 2, 20);

    [Fact]
    public void ATimerStartsAGroupThatWaits()
    {
        Write(
            new TriggerGroup
            {
                elements = [When(new ConditionInstant(), Start(2)),
                When(new ConditionTimer { timerName = "wait" }, new ActionGroupSetState { groupNames = ["later"] })]
            },
            new TriggerGroup { comment = "later", enabled = false, elements = [When(new ConditionInstant(), Count())] });
        var battle = match.Load();
        battle.Run(2 * Second - 2);
        Assert.Equal((0, -1), (GetCount(battle), battle.triggers.GetTimeSinceEnabled("later")));
        battle.Run(Second);
        Assert.Equal(1, GetCount(battle));
        Assert.InRange(battle.triggers.GetTimeSinceEnabled("later"), 0.5f, 1);
        Assert.Equal(
            [
                "Timer wait: has run out", "Value count: 1",
                "Group 0: on", "  ConditionInstant -> ActionSetTimer: happened 1 times", "  ConditionTimer -> ActionGroupSetState: happened 1 times",
                "Group 1 later: on", "  ConditionInstant -> ActionSetValue: happened 1 times",
            ],
            battle.triggers.Describe());

        static ActionSetTimer Start(float seconds) => new() { timerName = "wait", value = seconds };
    }

    [Fact]
    public void AScriptCanStopTheBattleForAMoment()
    {
        Write(new TriggerGroup
        {
            elements =
            [
                When(new ConditionInstant(), new ActionSetTimeScale { scale = 0, switchDuration = 0 },
                    new ActionSetTimer { timerName = "breath", value = 1 }),
                When(new ConditionTimer { timerName = "breath" }, new ActionSetTimeScale { switchDuration = 0 }),
            ],
        });
        var battle = match.Load();
        battle.Run(2);
        Assert.Equal(0, battle.values.gameplayTimeScale);
        battle.Run(Second);
        Assert.Equal(1, battle.values.gameplayTimeScale);
    }

    /// <summary>
    /// An element repeats as long as one of its conditions is unlimited. Conditions that have been met often enough don't count any more.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1, 10)]
    public void ElementsRepeatOnlyWithUnlimitedCheckCount(int checkCount, int expected)
    {
        Write(new TriggerGroup { elements = [When(new ConditionValue { valueName = "other", checkCount = checkCount }, Count(), new ActionSay())] });
        var battle = match.Load();
        Assert.Equal(0, Assert.Single(battle.triggers.said).times);
        battle.Run(10);
        Assert.Equal((expected, expected), (GetCount(battle), Assert.Single(battle.triggers.said).times));
    }

    [Theory]
    [InlineData(ConditionType.Any, 1)]
    [InlineData(ConditionType.All, 0)]
    public void ConditionTypeCombinesConditionsByAnyOrAll(ConditionType type, int expected)
    {
        Write(new TriggerGroup
        {
            elements = [new()
        {
            conditionType = type, conditions = [new ConditionInstant(), new ConditionTimer { timerName = "never" }], actions = [Count()],
        }]
        });
        var battle = match.Load();
        battle.Run(1);
        Assert.Equal(expected, GetCount(battle));
    }

    [Fact]
    public void ConditionsDetectArmyProgressAndCapture()
    {
        Write(new TriggerGroup
        {
            elements =
            [
                When(new ConditionUnitsMove { pointTo = 1, progress = 0.5f }, Count(1)),
                When(new ConditionPointCaptured { index = 1, newOwner = PlayersModule.PlayersFilter.Me }, Count(10)),
                When(new ConditionPointCaptured { index = 1, seat = match.map.points.list[0].startOwner }, Count(100)),
                When(new ConditionPointCaptured { index = 1, seat = match.map.points.list[2].startOwner }, Count(1000)),
            ],
        });
        var battle = match.Load();
        battle.players.players[0].MoveUnits([battle.gameplay.points[0]], battle.gameplay.points[1], 0.5f);
        battle.Run(Second);
        Assert.Equal(0, GetCount(battle));
        battle.Run(2 * Second);
        Assert.Equal(1, GetCount(battle));
        battle.Run(5 * Second);
        Assert.Equal(111, GetCount(battle));
    }

    [Fact]
    public void ActionUserInputBlocksUnitMoves()
    {
        Write(new TriggerGroup
        {
            elements = [When(new ConditionInstant(),
            new ActionUserInput { unitsMove = ActionInfoBase.AttributeAction.Disable })]
        });
        var battle = match.Load();
        battle.Run(1);
        battle.players.players[0].MoveUnits([battle.gameplay.points[0]], battle.gameplay.points[1], 0.5f);
        battle.Run(1);
        foreach (var group in battle.units.groups) Assert.Fail($"{group.values.count} march");
    }

    [Theory]
    [InlineData(ActionSetValue.ValueAction.Devide, -7, 2, -3)]
    [InlineData(ActionSetValue.ValueAction.Devide, 7, 0, 0)]
    [InlineData(ActionSetValue.ValueAction.Devide, int.MinValue, -1, int.MinValue)]
    [InlineData(ActionSetValue.ValueAction.Multiply, 3, 4, 12)]
    public void ActionSetValueCalculatesWithoutErrors(ActionSetValue.ValueAction action, int before, int by, int after)
    {
        Write(new TriggerGroup
        {
            elements = [When(new ConditionInstant(), Count(before),
            new ActionSetValue { valueName = "count", action = action, value = by })]
        });
        var battle = match.Load();
        battle.Run(1);
        Assert.Equal(after, GetCount(battle));
    }

    [Fact]
    public void ScriptsAreInSyncOnAllMachines()
    {
        Assert.Null(new SyncCheck(Create, seed: 5, ticks: 1000).FindDifference());

        static Battle Create(VL2.Gameplay.Host.BattleServices host)
        {
            var match = new TestMatch { host = host, isMultiplayer = true }.Add(-400, 0, 1, 50).Add(0, 0, 0, 1).Add(400, 0, 2, 20);
            match.map.bot.triggerInfo = new()
            {
                groups =
                [
                    new()
                    {
                        elements =
                        [
                            When(new ConditionPointCaptured { index = 1, checkCount = -1 }, Count(),
                                new ActionSetTimeScale { scale = 0.5f, switchDuration = 1 }),
                            When(new ConditionUnitsMove { checkCount = -1, pointTo = 2 },
                                new ActionBotMoveUnits { sourceIndex = 2, targetIndex = 1, percent = 10 }),
                        ],
                    },
                ],
            };
            return match.Create();
        }
    }

    private static TriggerElement When(ConditionInfoBase condition, params ActionInfoBase[] actions)
        => new() { conditions = [condition], actions = actions };

    private static ActionSetValue Count(int value = 1) => new() { valueName = "count", action = ActionSetValue.ValueAction.Increase, value = value };

    /// <summary>Returns the only value that these scripts write.</summary>
    private static int GetCount(Battle battle) => battle.currentState.triggerValues[battle.currentState.triggerValues.count - 1];

    private void Write(params TriggerGroup[] groups) => match.map.bot.triggerInfo = new() { groups = groups };
}
