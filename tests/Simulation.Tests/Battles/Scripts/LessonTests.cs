using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Gameplay.Scripts;
using static VL2.Database.AI.TriggerInfo;
using Chapter = VL2.Database.Map.MapTutorialModule.Chapter;

namespace Simulation.Tests.Battles;

public class LessonTests
{
    private const int TicksOfAnUpgrade = 2000;

    public static TheoryData<WaitingStep, Action<Battle>, Action<Battle>> waits => new()
    {
        { new WaitMoveUnits { pointToId = 2 }, battle => Send(battle, to: 3), battle => Send(battle, to: 2) },
        { new WaitMoveUnits { moveTimes = 2 }, battle => Send(battle, to: 3), battle => Send(battle, to: 2) },
        { new WaitMoveUnits(), StopBuilding, battle => Send(battle, to: 2, player: 1) },
        { new WaitMoveUnits { pointFromId = 1 }, battle => Send(battle, to: 2), battle => Send(battle, to: 2, player: 1) },
        { new WaitMoveUnits { pointFromId = 0, minimumFromPoints = 2 }, battle => Send(battle, to: 2), battle => SendAll(battle, [4, 0], to: 2) },
        { new WaitPointCaught(), battle => battle.Take(3, player: 1), battle => battle.Take(3, player: 0) },
        { new WaitPointCaught { targetPointId = 2, anyPlayer = true }, battle => battle.Take(3, player: 0), battle => battle.Take(2, player: 1) },
        { new WaitPointCaught { fromNobody = true }, battle => battle.Take(1, player: 0), battle => battle.Take(3, player: 0) },
        { new WaitPointUpgradeStarted(), battle => Build(battle, InputAction.ConvertToTower),
            battle => Build(battle, InputAction.UpgradeToNextLevel) },
        { new WaitPointUpgradeFinished(), StopBuilding, battle => Build(battle, InputAction.UpgradeToNextLevel, TicksOfAnUpgrade) },
        { new WaitPointConvertStarted { targetType = PointInfo.Type.Tower }, battle => Build(battle, InputAction.UpgradeToNextLevel),
            battle => Build(battle, InputAction.ConvertToTower) },
        { new WaitPointConvertFinished(), StopBuilding, battle => Build(battle, InputAction.ConvertToTower, TicksOfAnUpgrade) },
        { new WaitPointUpgradeStarted(), battle => Build(battle, InputAction.UpgradeToNextLevel, player: 1),
            battle => Build(battle, InputAction.UpgradeToNextLevel) },
        { new WaitPointConvertStarted { targetPointId = 1 }, battle => Build(battle, InputAction.ConvertToTower),
            battle => Build(battle, InputAction.ConvertToTower, player: 1) },
        { new WaitNextPanel { times = 2 }, battle => battle.Take(3, player: 0), battle => battle.Take(2, player: 0) },
        { new WaitTowerFired(), battle => March(battle, to: 3), battle => March(battle, to: 4) },
        { new SkillWaitUse { buildingIndicesAffected = [1] }, battle => Cast(battle, on: 3), battle => Cast(battle, on: 1) },
        { new WaitSkillBecomeAvailable(), battle => battle.players.players[0].SetEnergyLevel(5),
            battle => battle.players.players[0].SetEnergyLevel(10) },
        { new WaitForClick(), battle => Tell(battle, TutorialEventType.Selected, 1), battle => Tell(battle, TutorialEventType.Pressed) },
        { new SkillTipWait(), battle => Tell(battle, TutorialEventType.SkillTaken), battle => Tell(battle, TutorialEventType.TipRead) },
        { new SkillDragWait(), battle => Tell(battle, TutorialEventType.Pressed), battle => Tell(battle, TutorialEventType.SkillTaken) },
        { new WaitBuildingMenuOpened { targetPointId = 1 }, battle => Tell(battle, TutorialEventType.MenuOpened, point: 0),
            battle => Tell(battle, TutorialEventType.MenuOpened, point: 1) },
        { new WaitBuildingMenuOpened { points = [0, 1] }, battle => Tell(battle, TutorialEventType.MenuOpened, point: 2),
            battle => Tell(battle, TutorialEventType.MenuOpened, point: 1) },
        { new WaitBuildingMenuOpened { points = [0, 1], allExcept = true }, battle => Tell(battle, TutorialEventType.MenuOpened, point: 1),
            battle => Tell(battle, TutorialEventType.MenuOpened, point: 2) },
        { new WaitPointUpgradeStarted { levelFrom = 2 }, battle => Build(battle, InputAction.UpgradeToNextLevel), battle =>
        {
            Build(battle, InputAction.UpgradeToNextLevel, TicksOfAnUpgrade);
            Build(battle, InputAction.UpgradeToNextLevel);
        } },
        { new MultiselectChangeWait(), battle => Tell(battle, TutorialEventType.Selected, 1), battle => Tell(battle, TutorialEventType.Selected, 2) },
        { new MultiselectChangeWait { count = 1, targetPointId = 2 }, battle => Tell(battle, TutorialEventType.Selected, 1, point: 0),
            battle => Tell(battle, TutorialEventType.Selected, 1, point: 2) },
        { new WaitBuildingMenuClosed { targetPointId = 1 }, battle => Tell(battle, TutorialEventType.MenuOpened, point: 1),
            battle => Tell(battle, TutorialEventType.MenuClosed, point: 1) },
        { new WaitPercentChooser { percent = 50 }, battle => Tell(battle, TutorialEventType.ShareChosen, 25),
            battle => Tell(battle, TutorialEventType.ShareChosen, 50) },
        { new CloseByEnemyBuildingCount(), battle => battle.Take(2, player: 0), battle => battle.Take(1, player: 0) },
        { new WaitNoUnitsOnTheScreen(), battle => battle.Take(2, player: 0), battle => battle.Take(1, player: 0) },
        { new Wait5(), battle => battle.Run(100), battle => battle.Run(100) },
    };

    [Theory]
    [MemberData(nameof(waits), DisableDiscoveryEnumeration = true)]
    public void EachWaitingStepEndsOnlyAfterItsOwnEvent(WaitingStep step, Action<Battle> other, Action<Battle> meant)
    {
        if (step is not Wait5) step.atMost = 1000;
        var battle = Load(new Chapter { steps = [step, new Wait { time = 10_000 }] });
        other(battle);
        battle.Run(2);
        Assert.Equal(0, battle.currentState.chapters[0].step);
        meant(battle);
        battle.Run(2);
        Assert.Equal(1, battle.currentState.chapters[0].step);
    }

    public static TheoryData<WaitingStep, Action<Battle>, bool> early => new()
    {
        { new WaitMoveUnits { pointToId = 2 }, battle => Send(battle, to: 2), true },
        { new WaitMoveUnits { moveTimes = 2 }, battle => Send(battle, to: 2), false },
        { new WaitPointCaught { targetPointId = 3 }, battle => battle.Take(3, player: 0), true },
        { new WaitPointConvertStarted(), battle => Build(battle, InputAction.ConvertToTower), true },
        { new MultiselectChangeWait(), battle => Tell(battle, TutorialEventType.Selected, 2), false },
    };

    /// <summary>
    /// If all soldiers were sent before the lesson asks for it, the player couldn't do it again. The lesson only waits for actions that can be
    /// repeated.
    /// </summary>
    [Theory]
    [MemberData(nameof(early), DisableDiscoveryEnumeration = true)]
    public void LessonsDontWaitForActionsThatCantBeRepeated(WaitingStep step, Action<Battle> deed, bool isEnough)
    {
        var battle = Load(new Chapter { steps = [new WaitForClick(), step, new Wait { time = 10_000 }] });
        deed(battle);
        Tell(battle, TutorialEventType.Pressed);
        battle.Run(2);
        Assert.Equal(isEnough ? 2 : 1, battle.currentState.chapters[0].step);
    }

    public static TheoryData<ActingStep, Func<Battle, object>, object> acts => new()
    {
        { new SetMorale { stars = 2 }, battle => battle.players.players[0].values.morale.currentMoraleIndex, 2 },
        { new SetEnergy { energy = 30 }, battle => battle.players.players[0].energy.skillEnergy, 30f },
        { new SetSkillCooldown { cooldown = 9 }, battle => MathF.Round(battle.skills.FindItemBySlotIndex(battle.players.players[0], 0)!.cooldown),
            9f },
        { new ApplySkill { pointId = 1 }, battle => battle.skills.history.all.Single().pointsHit.Contains(1), true },
        { new PointSetUnits { pointIds = [2], resultAmount = 7 }, battle => battle.gameplay.points[2].garrison.value, 7f },
        { new SetPointOwner { points = [2] }, battle => battle.gameplay.points[2].owner.index, 0 },
        { new MultiselectIgnoreModeChange(), battle => battle.tutorials.values.ignoresMultiselect, true },
        {
            new ShowHidePointComponent { points = [2], parts = BuildingSigns.Count },
            battle => battle.tutorials.values.hiddenCounts.Contains(2), true
        },
        { new PointConvert { targetPointId = 0, freeUpgrade = false }, battle => (battle.gameplay.points[0].level, HasPaid(battle)), (2, true) },
        { new PointConvert { targetPointId = 0 }, battle => (battle.gameplay.points[0].level, HasPaid(battle)), (2, false) },
        { new PlayerDefeat(), HasWon, false },
        { new PlayerVictory(), HasWon, true },
    };

    [Theory]
    [MemberData(nameof(acts), DisableDiscoveryEnumeration = true)]
    public void EachActingStepTakesEffect(ActingStep step, Func<Battle, object> read, object expected)
    {
        var battle = Load(new Chapter { steps = [new WaitForClick(), step, new Wait { time = 10_000 }] });
        Tell(battle, TutorialEventType.Pressed);
        battle.Run(1);
        Assert.Equal(expected, read(battle));
    }

    [Fact]
    public void IsOnlyWayBlocksArmiesToOtherBuildings()
    {
        var battle = Load(new Chapter
        {
            steps = [new WaitMoveUnits { pointFromId = 0, pointToId = 2, isOnlyWay = true }, new Wait { time = 10_000 }],
        });
        Send(battle, to: 3);
        battle.Run(2);
        Assert.Equal([], FindTargets(battle));
        Send(battle, to: 2);
        battle.Run(2);
        Send(battle, to: 3);
        battle.Run(2);
        Assert.Equal([2, 3], FindTargets(battle));
    }

    [Fact]
    public void MinimumFromPointsBlocksArmiesFromFewerBuildings()
    {
        var battle = Load(new Chapter { steps = [new WaitMoveUnits { minimumFromPoints = 2 }, new Wait { time = 10_000 }] });
        Send(battle, to: 2);
        battle.Run(2);
        Assert.Equal([], FindTargets(battle));
        SendAll(battle, [4, 0], to: 2);
        battle.Run(2);
        Send(battle, to: 3);
        battle.Run(2);
        Assert.Equal([2, 2, 3], FindTargets(battle));
    }

    /// <summary>An army of the pupil marches through the centre, and one of the enemy above it.</summary>
    [Theory]
    [InlineData(SkillSlotType.Slot1, 300, true)]
    [InlineData(SkillSlotType.Slot1, 0, false)]
    [InlineData(SkillSlotType.Slot2, 300, false)]
    public void CastsOnWrongTargetsAreIgnoredInALesson(SkillSlotType wanted, float height, bool isMeant)
    {
        var step = new SkillWaitUse { skillSlot = wanted, unitsCountAffected = 2, setEnergyOnFail = 30, atMost = 1000 };
        var match = Prepare(new(), new Chapter { steps = [step, new Wait { time = 10_000 }] }).Add(-500, 300, 1, 10).Add(500, 300, 2, 50);
        match.skills = [TestSkill.Card(new SkillUnitsFilter { inRange = 200 }, 1, new UnitsKill { maxKills = -1 })];
        var battle = match.Load();
        var (pupil, own, enemies) = (battle.players.players[0], TestMarch.Send(battle, 5), TestMarch.Send(battle, 5, from: 6, to: 5));
        TestMarch.Advance(battle, 4);
        TestSkill.Cast(pupil, new(0, height));
        battle.Run(2);
        Assert.Equal((isMeant ? 1 : 0, 5, isMeant ? 0 : 5), (battle.currentState.chapters[0].step, own.countWithoutDead, enemies.countWithoutDead));
        Assert.Equal((!isMeant, !isMeant),
            (battle.skills.FindItemBySlotIndex(pupil, 0)!.CanBeActivated(checkCooldown: true), pupil.energy.skillEnergy is >= 30 and < 31));
    }

    [Fact]
    public void LessonControlsEnergyGainAndMaximum()
    {
        var battle = Load(new Chapter
        {
            steps = [new SetEnergy { energy = 0 }, new AddEnergy { energyPointsPerSecond = 30 }, new RestrictMaxEnergy { maxEnergy = 60 },
                new Wait { time = 10_000 }],
        });
        var energy = battle.players.players[0].energy;
        battle.Run(TestBattle.TicksOfASecond);
        Assert.InRange(energy.skillEnergy, 28, 40);
        battle.Run(5 * TestBattle.TicksOfASecond);
        Assert.InRange(energy.skillEnergy, 59, 61);
    }

    [Fact]
    public void WhileATowerIsAwaitedNothingElseIsBuilt()
    {
        var battle = Load(new Chapter { steps = [new AwaitUpgrade { awaitingType = PointInfo.Type.Tower }, new Wait { time = 10_000 }] });
        var pupil = battle.players.players[0];
        battle.Run(1);
        Assert.Equal((false, true),
            (battle.tutorials.AllowsToBuild(pupil, PointInfo.Type.House), battle.tutorials.AllowsToBuild(pupil, PointInfo.Type.Tower)));
        Build(battle, InputAction.ConvertToTower);
        Assert.True(battle.tutorials.AllowsToBuild(pupil, PointInfo.Type.House));
    }

    [Fact]
    public void BeforeBattleChaptersRunBeforeMatchStarts()
    {
        var match = Prepare(new() { clock = new ManualClock() }, new Chapter { steps = [new Wait { time = 10_000 }] });
        match.map.tutorial.beforeBattleChapters = [new() { steps = [new WaitForClick(), new PointSetUnits { pointIds = [2], resultAmount = 70 },
            new Say { text = "Lesson|Send" }] }];
        var battle = match.Create();
        battle.Load();
        Assert.Equal((70, "Lesson|Send"),
            (battle.gameplay.points[2].garrison.value, battle.tutorials.Find<Say>(battle.tutorials.values.sentence)!.text.ToString()));
        battle.Start();
        battle.Run(1);
        Assert.Equal((false, true), (battle.currentState.chapters[0].isRunning, battle.currentState.chapters[1].isRunning));
    }

    [Theory]
    [InlineData(1, 0.5f, 31)]
    [InlineData(0.5f, 1, 62)]
    public void LessonTimeFollowsServiceTimescaleOnly(float own, float ofMatch, int ticks)
    {
        var battle = Load(new Chapter
        {
            steps = [new SetGameplayTimescale { targetTimeScale = ofMatch, switchScaleDuration = 0 },
                new SetServiceTimescale { serviceTimescale = own }, new Wait { time = 1 }, new AnimationTrigger { triggerName = "Geese" },
                new Wait { time = 1 }],
        });
        battle.Run(ticks - 2);
        Assert.Equal((2, 0), (battle.currentState.chapters[0].step, battle.tutorials.FindTimeOf("Geese")));
        battle.Run(5);
        Assert.Equal(4, battle.currentState.chapters[0].step);
        battle.Run(ticks);
        Assert.False(battle.tutorials.isRunning);
        Assert.InRange(battle.tutorials.FindTimeOf("Geese"), 1, 5); // they don't come back
    }

    /// <summary>If only the last name counted, the animals that have run away would be back in their place.</summary>
    [Fact]
    public void EarlierTriggersOfALessonStayActive()
    {
        var battle = Load(new Chapter
        {
            steps = [new AnimationTrigger { triggerName = "Geese" }, new Wait { time = 1 }, new AnimationTrigger { triggerName = "Cart" },
                new Wait { time = 2 }],
        });
        battle.Run(60);
        Assert.Equal((2, 1, 0), (Read("Geese"), Read("Cart"), Read("Cow")));

        int Read(string name) => (int)MathF.Round(battle.tutorials.FindTimeOf(name));
    }

    [Fact]
    public void ChaptersGoOnSideBySideAndEndEachOther()
    {
        var battle = Load(
            new()
            {
                name = "first",
                steps = [new GOTOChapter { gotoChapters = ["second", "third"] }, new Wait { time = 1 },
                    new GOTOChapter { chaptersToDismiss = ["third"] }],
            },
            new() { name = "second", steps = [new Wait { time = 2 }] },
            new() { name = "third", steps = [new PointAddUnits { pointIds = [0], amount = 10, duration = 100 }] });
        var units = battle.gameplay.points[0].garrison.value;
        battle.Run(5);
        Assert.Equal((true, true, true), Running());
        battle.Run(31);
        Assert.Equal((false, true, false), Running());
        Assert.True(battle.gameplay.points[0].garrison.value >= units + 10, "What was promised is there, though the chapter was ended");
        battle.Run(31);
        Assert.False(battle.tutorials.isRunning);

        (bool, bool, bool) Running()
            => (battle.currentState.chapters[0].isRunning, battle.currentState.chapters[1].isRunning, battle.currentState.chapters[2].isRunning);
    }

    /// <param name="time">Seconds until the first chapter tries to end the other one.</param>
    /// <param name="expected">The time in seconds at which it succeeds.</param>
    [Theory]
    [InlineData(0, "late", 0.5f)] // that chapter has to begin first
    [InlineData(1, "late", 1)] // that chapter is over by then
    [InlineData(0, "never", 0.8f)] // nothing is left that could start it
    public void EndingAChapterWaitsUntilItHasBegun(float time, string ended, float expected)
    {
        var battle = Load(
            new()
            {
                name = "first",
                steps = [new GOTOChapter { gotoChapters = ["second"] }, new Wait { time = time }, new GOTOChapter { chaptersToDismiss = [ended] },
                    new Wait { time = 10_000 }],
            },
            new() { name = "second", steps = [new Wait { time = 0.5f }, new GOTOChapter { gotoChapters = ["late"] }] },
            new() { name = "late", steps = [new Wait { time = 0.3f }] },
            new() { name = "never", steps = [new Wait()] });
        battle.RunUntil(() => battle.currentState.chapters[0].step == 3);
        Assert.Equal(expected, battle.time.GetBattleTime(), 0.1f);
    }

    /// <summary>The check of the content rejects such a lesson, but a match must still not hang.</summary>
    [Fact]
    public void ACircleOfChaptersDoesntHoldTheMatchUp()
    {
        var battle = Load(new() { name = "a", steps = [new GOTOChapter { gotoChapters = ["b"] }] },
            new() { name = "b", steps = [new GOTOChapter { gotoChapters = ["a", "nowhere"] }] });
        battle.Run(10);
        Assert.True(battle.tutorials.isRunning);
    }

    [Fact]
    public void StepsCanBeSkippedAndChaptersChosen()
    {
        var battle = Load(new() { name = "a", steps = [new WaitForClick(), new SetEnergy { energy = 30 }, new WaitForClick()] },
            new() { name = "b", steps = [new WaitForClick()] });
        Tell(battle, TutorialEventType.Skipped);
        battle.Run(1);
        Assert.Equal(30, battle.players.players[0].energy.skillEnergy);
        Assert.Equal(["a: step 2 of 3, WaitForClick", "b: rests"], battle.tutorials.DescribeChapters());
        Tell(battle, TutorialEventType.ChapterChosen, count: 1);
        Assert.Equal(["a: rests", "b: step 0 of 1, WaitForClick"], battle.tutorials.DescribeChapters());
        Tell(battle, TutorialEventType.Skipped);
        battle.Run(1);
        Assert.False(battle.tutorials.isRunning);
    }

    [Fact]
    public void LeavingLessonLiftsItsRestrictions()
    {
        var battle = Load(new Chapter
        {
            steps =
            [
                new AiStop(), new SetBattleFlags { flags = BattleFlags.NoUpgrade }, new ShowHideComponent { parts = InterfaceParts.All },
                new SetGameplayTimescale { targetTimeScale = 0.5f, switchScaleDuration = 0 },
                new SetPointFlags { allExcept = true, modifyFlags = PointInfo.AllowType.MoveUnitsOut },
                new Say { text = "Lesson|Send" }, new Wait { time = 10_000 },
            ],
        });
        battle.Run(1);
        Assert.Equal((0.5f, true), (battle.values.gameplayTimeScale, battle.ContainsFlag(BattleFlags.NoUpgrade)));
        Assert.Equal("Lesson|Send", battle.tutorials.Find<Say>(battle.tutorials.values.sentence)!.text.ToString());
        Assert.False(battle.gameplay.points[0].HasAllowFlag(PointInfo.AllowType.MoveUnitsOut));
        battle.players.players[0].SendTutorialEvent(TutorialEventType.Left);
        Assert.Equal((1, false), (battle.values.gameplayTimeScale, battle.ContainsFlag(BattleFlags.NoUpgrade)));
        Assert.Equal(default, battle.tutorials.values);
        Assert.True(battle.gameplay.points[0].HasAllowFlag(PointInfo.AllowType.MoveUnitsOut));
    }

    /// <summary>A script may also have made a player invincible, and will end that itself.</summary>
    [Fact]
    public void ALessonTakesBackOnlyWhatItHasDoneItself()
    {
        var battle = Load(new Chapter
        {
            steps = [new SetPlayerInvincible(), new SetSkillForever(), new SetProduction { points = [0], percent = 10 },
            new Wait { time = 10_000 }]
        });
        var (pupil, points) = (battle.players.players[0], battle.gameplay.points);
        (battle.players.players[1].values.isInvincible, points[1].houseModule.values.productionSpeedCoefficient) = (true, 50);
        Assert.Equal((true, 100, 10),
            (pupil.values.isInvincible, pupil.values.skillCooldownCoefficient, points[0].houseModule.values.productionSpeedCoefficient));
        pupil.SendTutorialEvent(TutorialEventType.Left);
        Assert.Equal((false, 1, 100),
            (pupil.values.isInvincible, pupil.values.skillCooldownCoefficient, points[0].houseModule.values.productionSpeedCoefficient));
        Assert.Equal((true, 50), (battle.players.players[1].values.isInvincible, points[1].houseModule.values.productionSpeedCoefficient));
    }

    [Fact]
    public void LessonsAreInSyncOnAllMachines() => Assert.Null(new SyncCheck(host => Prepare(host,
        new()
        {
            name = "a",
            steps = [new WaitMoveUnits(), new PointAddUnits { pointIds = [0, 1], amount = 9, duration = 2 },
                new SetGameplayTimescale { targetTimeScale = 0.7f }, new GOTOChapter { gotoChapters = ["b", "a"] }],
        },
        new()
        {
            name = "b",
            steps = [new WaitPointCaught { anyPlayer = true, atMost = 5 }, new SendArmies { fromPoints = [0, 1, 2, 3], toPoint = 2, count = 3 },
                new PointConvert { targetPointId = 0 }],
        }).Create(), seed: 5, ticks: 500).FindDifference());

    private static bool HasPaid(Battle battle)
        => battle.gameplay.points[0].garrison.value < battle.map.points.list[0].values[0].startValue;

    /// <summary>Production continues as if nobody had left.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 5)]
    public void ExcludeGroupFromCountKeepsArmyOutOfUnitCount(bool isExcluded, int missing)
    {
        var battle = Load(new Chapter
        {
            steps = [new WaitForClick(), new SetProduction { points = [1], percent = 0 },
                new SendArmies { fromPoints = [1], toPoint = 2, count = 5, excludeGroupFromCount = isExcluded }, new Wait { time = 10_000 }],
        });
        Tell(battle, TutorialEventType.Pressed);
        battle.Run(2 * TestBattle.TicksOfASecond);
        var bot = battle.players.players[1];
        Assert.Equal(missing, bot.values.army.currentUnitsCount - (int)battle.gameplay.points[1].garrison.value);
    }

    private static object HasWon(Battle battle)
    {
        battle.RunUntil(() => battle.players.players[0].values.ended);
        battle.Run(TestBattle.TicksOfASecond);
        return battle.players.players[0].values.winner;
    }

    private static void Send(Battle battle, int to, int player = 0)
        => battle.players.players[player].MoveUnits([battle.gameplay.points[player]], battle.gameplay.points[to], 0.25f);

    private static List<int> FindTargets(Battle battle)
    {
        List<int> found = [];
        foreach (var group in battle.units.groups) found.Add(group.toPoint.index);
        return found;
    }

    /// <summary>Sends armies from several buildings of the pupil with one command.</summary>
    private static void SendAll(Battle battle, int[] from, int to)
        => battle.players.players[0].MoveUnits([.. from.Select(index => battle.gameplay.points[index])], battle.gameplay.points[to], 0.25f);

    /// <summary>Lets an enemy army walk its whole route.</summary>
    private static void March(Battle battle, int to)
    {
        Send(battle, to, player: 1);
        battle.Run(500);
    }

    private static void Cast(Battle battle, int on) => TestSkill.Cast(battle.players.players[0], battle.gameplay.points[on].position);

    private static void Build(Battle battle, InputAction action, int ticks = 1, int player = 0)
    {
        battle.players.players[player].UpgradeBuildings([battle.gameplay.points[player]], action);
        battle.Run(ticks);
        battle.gameplay.points[player].upgrade.StopUpgrade(interrupted: true);
    }

    private static void StopBuilding(Battle battle)
    {
        Build(battle, InputAction.UpgradeToNextLevel);
        Build(battle, InputAction.ConvertToTower);
    }

    private static void Tell(Battle battle, TutorialEventType eventType, int count = 0, int point = -1)
        => battle.players.players[0].SendTutorialEvent(eventType, point, count);

    /// <summary>Loads a match in which capturing either of the two houses in the middle starts the lesson.</summary>
    private static Battle Load(params Chapter[] chapters)
    {
        var match = Prepare(new() { clock = new ManualClock() }, chapters);
        match.map.bot.triggerInfo = new() { groups = [new() { elements = [CallWhenTaken(2), CallWhenTaken(3)] }] };
        var battle = match.Create();
        battle.Load();
        battle.Start();
        return battle;

        static TriggerElement CallWhenTaken(int point)
            => new() { conditions = [new ConditionPointCaptured { index = point }], actions = [new ActionShowNextPanel()] };
    }

    /// <summary>
    /// Creates a match in which both players own a house. There are also two neutral houses and a tower of the pupil, who can cast a skill on any
    /// building.
    /// </summary>
    private static TestMatch Prepare(BattleServices host, params Chapter[] chapters)
    {
        var card = TestSkill.Card(new SkillPointsFilter { inRange = 100 }, duration: 1, new PointsDefenseCoefficient());
        var match = new TestMatch { host = host, skills = [card] }.Add(-500, 0, 1, 100).Add(500, 0, 2, 100).Add(0, 300, 0, 5).Add(0, -300, 0, 5)
            .Add(-500, 500, 1, 50, PointInfo.Type.Tower);
        (match.header.tutorial, match.map.tutorial.tutorialChapters) = (true, chapters);
        return match;
    }

    /// <summary>A step that gives up after five seconds, whatever has happened.</summary>
    private sealed class Wait5 : WaitingStep
    {
        public Wait5() => atMost = 5;
    }
}
