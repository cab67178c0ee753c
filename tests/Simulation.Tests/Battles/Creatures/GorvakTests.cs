/*
 * Tests the giant Gorvak, who casts spells in phases, shows emotions and reacts to the end of a
 * domination match. Build creates a match with his animations and the given phases, and Reinforce
 * makes a spell whose effect can be read from the garrison of building 1. FindReinforcements
 * advances the battle and lists these effects with their times, so the order and pauses of his
 * actions can be compared with the lengths of the animations. Other tests change owners or
 * garrisons directly and check his state.
 */
using Simulation.Tests.Battles.Skills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using static VL2.Gameplay.Modules.Environment.Gorvak.EmotionHolderConfig.EmotionType;
using State = VL2.Gameplay.Modules.Environment.Gorvak.StateAnimationSequenceConfig.State;

namespace Simulation.Tests.Battles;

public class GorvakTests
{
    /// <summary>The durations of the giant's animations: casting takes a second, and the spell takes effect after half of it.</summary>
    private static readonly AnimationSequenceConfig movements = new()
    {
        stateItems =
        [
            new() { state = State.Idle, sequenceItems = [new() { duration = 2 }] },
            new()
            {
                state = State.Cast,
                sequenceItems = [new() { duration = 0.3f }, new() { duration = 0.7f, castSkill = true, castSkillTimeOffset = 0.2f }],
            },
            new() { state = State.Laugh, sequenceItems = [new() { duration = 3 }] },
            new() { state = State.Death, sequenceItems = [new() { duration = 4 }] },
        ],
    };

    /// <summary>
    /// Without a host the match is for a single player; with one it is a multiplayer match, as the
    /// sync test needs. Buildings 2, 3 and 4 are the beacons: at first one belongs to the player,
    /// one is neutral and one belongs to the enemy.
    /// </summary>
    private static TestMatch Build(BattleServices? host, params ActionsHolderConfig[] phases)
    {
        var match = new TestMatch { host = host ?? new(), isMultiplayer = host != null, winMode = ModType.Domination };
        match.Add(-600, 0, 1, 20).Add(600, 0, 2, 20).Add(0, 200, 1, 10).Add(0, -200, 0, 10).Add(0, 0, 2, 10).Mark(domination: [2, 3, 4]);
        match.map.environment.gorvak = new() { isEnabled = true, sequencer = movements, actionHolders = phases };
        return match;
    }

    /// <summary>A spell that gives soldiers to the enemy, so that the casts can be counted.</summary>
    private static AddUnits Reinforce(int units, float pause = 0, int beacons = 0) => new()
    {
        sourcePointIndices = [1], targetPointIndices = [1], unitsPerPoint = units, nextActionTimeout = pause, minimumDominationPointsCount = beacons,
    };

    [Fact]
    public void ActionTakesEffectDuringAnimationAndPauseFollows()
    {
        var battle = Build(null, new ActionsHolderConfig { holderActivationDelay = 1, actions = [Reinforce(200), Reinforce(300, pause: 2)] }).Load();
        // The first cast starts after the delay of one second and takes effect half a second
        // later, seen at 1.6. The next follows one cast later, at 2.6. Then come the remaining 0.5
        // of its animation, the pause of 2 and half a cast, which makes 5.6, when the list starts
        // again. The garrison is set to the number of the spell, not increased by it.
        Assert.Equal([(1.6f, 200), (2.6f, 300), (5.6f, 200)], FindReinforcements(battle, seconds: 6));
    }

    [Fact]
    public void PhasesStartInOrderAndOnlyAtTheirDifficulty()
    {
        var battle = Build(null,
            new ActionsHolderConfig { startsFrom = 3, actions = [Reinforce(300)] },
            new ActionsHolderConfig { activeComplexities = [AIComplexity.Expert], actions = [Reinforce(500)] },
            new ActionsHolderConfig { actions = [Reinforce(200, pause: 30), Reinforce(400, beacons: 3)] }).Load();
        // The last phase has no start time and begins at once. Its pause of 30 seconds doesn't
        // hold up the phase that starts from 3 seconds, whose spell takes effect at 3.6. The phase
        // for experts never shows its 500.
        Assert.Equal([(0.6f, 200), (3.6f, 300)], FindReinforcements(battle, seconds: 4));
    }

    /// <summary>The player can't redirect the giant to another building any more, but can save the soldiers inside.</summary>
    [Fact]
    public void CaldronTargetIsFixedBeforeItIsHit()
    {
        var pot = TestSkill.Card(new SkillPointsFilter { inRange = 50 }, duration: 5, new PointsFreeze()).skillDescription!.skillResource!;
        var battle = Build(null, new ActionsHolderConfig { actions = [new CastCaldron { skillDataResource = pot }] }).Load();
        var (script, points) = (battle.environment.gorvak!.values.script, battle.gameplay.points);
        // Makes building 0 the most attractive target; building 2 gets even more soldiers once the
        // choice has been made.
        points[0].garrison.value = 200;
        // The script is read anew at each check, so that afterwards it holds the moment at which
        // the giant began to act.
        battle.RunUntil(() => (script = battle.environment.gorvak.values.script).isActing);
        Assert.Equal(points[0], script.targets.Get(battle, 0));
        points[2].garrison.value = 900;
        // The freeze serves as a mark of the hit. Its range of 50 is too short to reach from one
        // building to another, so the first marked building is the one that was aimed at.
        battle.RunUntil(() => points.Exists(IsHit));
        Assert.True(IsHit(points[0]));

        static bool IsHit(PointInfo point) => point.GetFirstOrDefaultModificator<PointsFreeze.Modificator>() != null;
    }

    [Fact]
    public void AddUnitsSkipsBuildingCapturedByPlayer()
    {
        var battle = Build(null, new ActionsHolderConfig { actions = [Reinforce(200), new Animation()] }).Load();
        battle.gameplay.points[1].SetOwner(battle.players.players[0]);
        // The spell would have taken effect after 0.6 seconds, so four seconds without a jump show
        // that it was skipped.
        Assert.Empty(FindReinforcements(battle, seconds: 4));
    }

    [Fact]
    public void CapturedBeaconBreaksPlatformAndEnragesGorvak()
    {
        var match = Build(null, new ActionsHolderConfig { actions = [Reinforce(200, pause: 100)] });
        match.map.environment.gorvak!.emotionHolders = [new()
        {
            emotion = Rage, conditions = [new EmotionDominationPointCaptured { capturedByPlayer = true, capturedCount = [2] }],
        }];
        var battle = match.Load();
        var (gorvak, player) = (battle.environment.gorvak!, battle.players.players[0]);
        // The player already owns beacon 2, so the neutral beacon 3 is the second one, the count
        // at which the rage is due.
        player.MoveUnits([battle.gameplay.points[0]], battle.gameplay.points[3], 1);
        battle.RunUntil(() => gorvak.values.maxPlayerDominationPointsCount == 2);
        // The condition is checked after a tick has been completed, so the platform broke in the
        // tick before the current one.
        Assert.Equal((battle.tick - 1, Rage), (gorvak.values.lastBreakTick, gorvak.emotion!.emotion));
        Assert.Equal(2, gorvak.values.script.turn); // he doesn't wait any longer
    }

    [Theory]
    [InlineData(0, GorvakBoss.State.Die, 5)]
    [InlineData(1, GorvakBoss.State.Win, 4)]
    public void EndReactionLastsAsLongAsFinalAnimation(int winner, GorvakBoss.State state, float seconds)
    {
        var battle = Build(null).Load();
        foreach (var point in battle.gameplay.points) point.SetOwner(battle.players.players[winner]);
        battle.Run(5);
        var gorvak = battle.environment.gorvak!;
        // The reaction lasts one second longer than the animation: 4 + 1 for the death and 3 + 1
        // for the laugh.
        Assert.Equal((state, seconds), (gorvak.values.state, gorvak.endReactionTime));
    }

    [Fact]
    public void GorvakReactsToVictoryBeforeFirstTick()
    {
        var match = Build(null);
        match.map.environment.gorvak!.emotionHolders = [new() { emotion = Happy, conditions = [new EmotionEndGame { gorvakWin = true }] }];
        var battle = match.Load();
        // No tick has run yet, so the giant has to change his state within this call.
        battle.players.players[1].Victory();
        Assert.Equal(GorvakBoss.State.Win, battle.environment.gorvak!.values.state);
    }

    [Fact]
    public void GorvakIsInSyncOnAllMachines()
        => Assert.Null(new SyncCheck(host =>
        {
            var match = Build(host,
                new ActionsHolderConfig { actions = [Reinforce(30), new AddUnits { sourcePointIndices = [1, 4], isSkeleton = true }] });
            match.map.environment.gorvak!.emotionHolders = [new()
            {
                emotion = Happy, conditions = [new EmotionGorvakActionExecuted(), new EmotionProbability()],
            }];
            return match.Create();
        }, seed: 5, ticks: 1000).FindDifference());

    /// <summary>The times at which the enemy got soldiers from the spell, and how many there were then.</summary>
    private static List<(float time, int units)> FindReinforcements(Battle battle, float seconds)
    {
        List<(float, int)> found = [];
        var garrison = battle.gameplay.points[1].garrison;
        // The limit is the time since the battle began, not since this call. The garrison is
        // remembered anew after each tick, so that only a change within a single tick counts.
        for (var before = garrison.value; battle.time.GetBattleTime() < seconds; before = garrison.value)
        {
            battle.AdvanceTick();
            // Ordinary growth in one tick stays far below 50. The absolute value is needed because
            // a spell can also lower the garrison, as from 300 to 200.
            if (float.Abs(garrison.value - before) > 50) found.Add((float.Round(battle.time.GetBattleTime(), 1), (int)garrison.value));
        }
        return found;
    }
}
