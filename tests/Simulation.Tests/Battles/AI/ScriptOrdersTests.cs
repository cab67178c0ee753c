/*
 * Runs each type of AI against each script command, and compares the armies that it sends with the
 * buildings that the command still allows. The commands are part of the map's triggers, so they
 * take the same way as in a real map. A second test checks that a tutorial step holds the computer
 * player back until the lesson ends.
 */
using VL2.Database;
using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Database.Map.TutorialActions;
using static Simulation.Tests.Battles.AI.TestBots;
using static VL2.Database.AI.Actions.ActionInfoBase;

namespace Simulation.Tests.Battles.AI;

/// <summary>The commands of a map's script to computer players apply to all types of AI.</summary>
public class ScriptOrdersTests
{
    /// <summary>
    /// The short delays let each type act within the 150 frames of a case. The objects are static
    /// and shared by the cases, so a test must not change them.
    /// </summary>
    private static readonly AIComplexityInfo[] minds =
    [
        new AI6ComplexityInfo { worth = worth, shared = new() { minDelay = 1, maxDelay = 1, minGroupSize = 5 } },
        new AITamselComplexityInfo(),
        new AIQuorneComplexityInfo
        {
            analyzePeriod = 0.5f, attackParameters = new() { delayBetweenActions = 1 }, defenseParameters = new() { delayBetweenActions = 1 },
            upgradePeriod = 1,
        },
    ];

    /// <summary>The action, and the buildings from which and to which armies may then go.</summary>
    private static readonly (ActionInfoBase action, int[] from, int[] to)[] orders =
    [
        (new ActionBotIgnore { ignorePoints = [2, 4] }, [0, 1], [3]),
        (new ActionBotAttack { useTargets = true, targets = [3] }, [0, 1], [3]),
        (new ActionBotAttack { useSources = true, sources = [1] }, [1], [2, 3, 4]),
        (new ActionSetAttributes { attack = AttributeAction.Disable }, [], []),
        (new ActionBotDisable(), [], []),
    ];

    /// <summary>
    /// Three types and five commands give 15 cases. Indexes are passed instead of the objects, so
    /// that xUnit can list each case by itself.
    /// </summary>
    public static IEnumerable<object[]> cases
        => from mind in Enumerable.Range(0, minds.Length) from order in Enumerable.Range(0, orders.Length) select new object[] { mind, order };

    [Theory]
    [MemberData(nameof(cases))]
    public void AllAITypesFollowScriptOrders(int mind, int order)
    {
        var (action, from, to) = orders[order];
        var match = new TestMatch().Add(-600, 0, 1, 60).Add(-600, 300, 1, 60).Add(0, 0, 0, 5).Add(0, 300, 0, 9).Add(900, 0, 2, 70);
        // Runs before the tested action, so that idle units don't move between the two own
        // buildings.
        var noRelocation = new ActionSetAttributes { support = AttributeAction.Disable };
        match.map.bot.triggerInfo = new()
        {
            groups = [new() { elements = [new()
        {
            conditions = [new ConditionInstant()], actions = [noRelocation, action],
        }] }]
        };
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = Start(match, minds[mind]);
        for (var frames = 0; frames < 150; frames++) battle.PlayFrame();
        // "0, 30, 2" becomes [0, 30, 2]. If a part holds several values separated by spaces, only
        // the first is kept.
        var sends = GetOrders(battle, "MoveUnits_RPC")
            .ConvertAll(send => Array.ConvertAll(send.Split(", "), value => int.Parse(value.Split(' ')[0])));
        // An empty list of targets means that no such attack may exist. Otherwise at least one is
        // needed, or an AI that does nothing would pass.
        Assert.Equal(to.Length > 0, sends.Exists(send => to.Contains(send[2])));
        // Targets below 2 are its own buildings, which it may still defend. With an empty list of
        // sources any order at all fails.
        Assert.All(sends, send => Assert.True(from.Contains(send[0]) && (to.Contains(send[2]) || send[2] < 2), string.Join(" ", send)));
    }

    [Fact]
    public void BotsWaitUntilLessonIsOver()
    {
        var match = new TestMatch().Add(-600, 0, 1, 60).Add(0, 0, 0, 5).Add(900, 0, 2, 70);
        (match.header.tutorial, match.map.tutorial.tutorialChapters) = (true, [new() { steps = [new AiStop(), new Wait { time = 5 }] }]);
        var battle = Start(match, new AITamselComplexityInfo());
        // At 0.033 seconds per frame this is about 4.6 seconds, just short of the 5 that the
        // lesson waits.
        for (var frames = 0; frames < 140; frames++) battle.PlayFrame();
        Assert.Empty(battle.network.playedCommands);
        Assert.NotEmpty(PlayUntil(battle, "MoveUnits_RPC"));
    }
}
