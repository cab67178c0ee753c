/*
 * Tests the Quorne AI on small maps where each expected order can be calculated by hand. Start
 * loads a battle whose own AI module is replaced by a bare one, and creates the bot separately.
 * Play then advances the battle and the bot together, and GetSends turns the recorded orders into
 * text to compare. A test changes the complexity before Start and the bot's orders after it, and
 * can switch off attacks or relocation to see one behaviour alone.
 */
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.AI.Impl;
using static Simulation.Tests.Battles.AI.TestBots;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.AI;

/// <summary>The first player uses the Quorne AI. No house produces units, and units walk 90 per second.</summary>
public class QuorneTests
{
    /// <summary>
    /// The short periods make it act within a few seconds, while an upgrade period of 1000 keeps
    /// upgrades out of the tests that don't set their own. xUnit creates an instance for each case,
    /// so a test may change these values.
    /// </summary>
    private readonly AIQuorneComplexityInfo complexity = new()
    {
        analyzePeriod = 0.5f,
        attackParameters = new() { delayBetweenActions = 1, minCountPerBuilding = 1 },
        defenseParameters = new() { delayBetweenActions = 1, minCountPerBuilding = 1 },
        maxAttackTargets = 1,
        upgradePeriod = 1000,
    };

    /// <summary>A route that is 600 longer takes more than six seconds longer.</summary>
    [Theory]
    [InlineData(false, false, "0, 30, 2; 1, 11, 2")]
    [InlineData(true, false, "0, 30, 2; 1, 11, 2")]
    [InlineData(true, true, "0, 30, 2")]
    public void GroupsSetOutSoThatTheyArriveTogether(bool isTaken, bool isTested, string expected)
    {
        // The ways are 1200 and 600 long, about 13.3 and 6.7 seconds. The far group therefore
        // leaves first with 30, and the near one follows with the 11 that are missing to beat 40
        // with 41.
        var (battle, bot) = Start(new TestMatch().Add(-900, 0, 1, 30).Add(-300, 0, 1, 30).Add(300, 0, 0, 40).Add(1200, 0, 2, 99));
        bot.orders.enableAttackTesting = isTested;
        bot.orders.enableRelocation = false;
        Play(battle, bot, 6);
        Assert.Equal("0, 30, 2", GetSends(battle));
        // The target changes hands while the second group still waits. Only with attack testing is
        // that group cancelled.
        if (isTaken) battle.Take(2, 0);
        // This prevents new attacks, but a group that is already planned still leaves.
        bot.orders.enableAttack = false;
        Play(battle, bot, 4);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>Two enemy buildings are to the left and right of its only building, as near as the neutral one that it wants.</summary>
    [Theory]
    [InlineData(14, "0, 6, 1")]
    [InlineData(16, "")]
    public void UnitsStayIfEnemiesNearbyCouldTakeTheirBuilding(int enemies, string expected)
    {
        // Together the enemies have 28 or 32 soldiers against the 30 at home, so the limit lies
        // between the two cases. The 6 that leave are one more than the neutral garrison.
        var (battle, bot) = Start(new TestMatch().Add(0, 0, 1, 30).Add(0, 300, 0, 5).Add(-300, 0, 2, enemies).Add(300, 0, 2, enemies));
        Play(battle, bot, 2);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>30 units are on their way to its first building. Help that would arrive a second later than they do is left out.</summary>
    [Theory]
    [InlineData(40, "1, 30, 0")]
    [InlineData(20, "1, 20, 0")]
    [InlineData(5, "")]
    public void ABuildingThatWouldFallGetsHelpAtOnce(int neighbours, string expected)
    {
        // The attackers walk 900, about 10 seconds, and the help from -300 needs about 3.3. From
        // -1300 it would take over 14, so building 2 is in none of the expected orders. With 20
        // neighbours 10 + 20 reaches the 30 attackers, but 10 + 5 can't, and then nobody is sent.
        var (battle, bot) = Start(new TestMatch().Add(0, 0, 1, 10).Add(-300, 0, 1, neighbours).Add(-1300, 0, 1, 20).Add(900, 0, 2, 30));
        (bot.orders.enableAttack, bot.orders.enableRelocation) = (false, false);
        var attackers = battle.units.Go(battle.gameplay.points[3], battle.gameplay.points[0], 30)!;
        // The bot is updated only in Play, so it doesn't react until the whole group is on its
        // way.
        battle.RunUntil(() => attackers.closed);
        Play(battle, bot, 1.5f);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>The third player is an ally, and 30 units are on their way to their only building.</summary>
    [Theory]
    [InlineData(true, "1, 30, 0")]
    [InlineData(false, "")]
    public void HelpsFriendsMakesBotDefendAllies(bool helpsFriends, string expected)
    {
        // Building 0 belongs to the ally here, and building 1 to the bot. Without this setting the
        // same threat causes no order.
        complexity.helpsFriends = helpsFriends;
        var match = new TestMatch { mode = VL2.Database.Map.Mode.COOP, playersCount = 4 };
        var (battle, bot) = Start(match.Add(0, 0, 3, 10).Add(-300, 0, 1, 40).Add(900, 0, 2, 30).Add(1200, 0, 4, 30));
        (bot.orders.enableAttack, bot.orders.enableRelocation) = (false, false);
        var attackers = battle.units.Go(battle.gameplay.points[2], battle.gameplay.points[0], 30)!;
        battle.RunUntil(() => attackers.closed);
        Play(battle, bot, 1.5f);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>
    /// The bot has 50 + 10 soldiers against 60, and the only order expected is a move to its
    /// building next to the enemy.
    /// </summary>
    [Fact]
    public void IdleUnitsRelocateToFront()
    {
        var (battle, bot) = Start(new TestMatch().Add(-900, 0, 1, 50).Add(0, 0, 1, 10).Add(300, 0, 2, 60));
        Play(battle, bot, 2);
        Assert.Equal("0, 16, 1", GetSends(battle));
    }

    /// <summary>
    /// The order with 7 needs both conversion and houses to be allowed, and otherwise 6 takes its
    /// place until towers are denied too. With 40 enemies, more than the 30 soldiers inside,
    /// nothing is ordered.
    /// </summary>
    [Theory]
    [InlineData(15, false, PointType.None, "0, 7")]
    [InlineData(15, true, PointType.None, "0, 6")]
    [InlineData(15, false, PointType.House, "0, 6")]
    [InlineData(15, false, PointType.House | PointType.Tower, "")]
    [InlineData(25, false, PointType.None, "0, 6")]
    [InlineData(40, false, PointType.None, "")]
    public void ATowerGrowsNearTheFrontAndBecomesAHouseFarBehindIt(int enemies, bool keepsTowers, PointType denied, string expected)
    {
        (complexity.upgradePeriod, complexity.disablePointsConvertation, complexity.denitedToConvertPointTypes) = (1, keepsTowers, denied);
        var (battle, bot) = Start(new TestMatch().Add(0, 0, 1, 30, PointType.Tower).Add(300, 0, 2, enemies).Add(-1200, 0, 0, 99));
        bot.orders.enableAttack = false;
        Play(battle, bot, 1.5f);
        Assert.Equal(expected, string.Join("; ", GetOrders(battle, "UpgradeBuildings_RPC")));
    }

    /// <summary>The computer player can be set to let people start, and to wait for some time.</summary>
    [Fact]
    public void FirstActionWaitsForPlayerActionAndDelay()
    {
        (complexity.awaitForPlayerAction, complexity.firstActionDelay) = (true, 2);
        var (battle, bot) = Start(new TestMatch().Add(0, 0, 1, 30).Add(0, 300, 0, 5).Add(900, 0, 2, 10).Add(900, 300, 2, 10));
        Play(battle, bot, 5);
        // The delay of 2 seconds starts with this order and not with the battle, which has already
        // lasted 5. So 1.9 seconds later the bot is still waiting.
        battle.players.players[1].SendUnits(battle.gameplay.points[2], battle.gameplay.points[3], 1);
        Play(battle, bot, 1.9f);
        Assert.Equal("2, 1, 3", GetSends(battle));
        Play(battle, bot, 2);
        Assert.Equal("2, 1, 3; 0, 6, 1", GetSends(battle));
    }

    /// <summary>A map's script can send it anywhere, regardless of its own rating.</summary>
    [Theory]
    [InlineData(new int[0], new[] { 2 }, new int[0], "0, 6, 2")]
    [InlineData(new[] { 1 }, new int[0], new int[0], "1, 6, 2")]
    [InlineData(new[] { 0 }, new[] { 3 }, new int[0], "0, 30, 3")]
    [InlineData(new int[0], new int[0], new[] { 2 }, "")]
    public void MapScriptSelectsSourcesAndTargetsOfAttacks(int[] sources, int[] targets, int[] ignored, string expected)
    {
        // Against the neutral 5 it sends 6. The third row shows that a script can even force 30
        // soldiers to attack 99.
        var (battle, bot) = Start(new TestMatch().Add(-300, 0, 1, 30).Add(0, 0, 1, 30).Add(300, 0, 0, 5).Add(900, 0, 2, 99));
        // An empty set is no restriction: in the second row there are no targets, and building 2
        // is attacked all the same.
        bot.orders.sources = BuildingSet.Of(sources);
        bot.orders.targets = BuildingSet.Of(targets);
        bot.orders.ignored = BuildingSet.Of(ignored);
        bot.orders.enableRelocation = false;
        Play(battle, bot, 2);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>
    /// Hides the Start of TestBots, which is imported but can't be called by its simple name here.
    /// </summary>
    private (Battle battle, AIQuorne bot) Start(TestMatch match)
    {
        match.ChangeBuildings(building => building.increaseTime = 0);
        // The bare module stands in the AI slot so that the bot created below is the only one that
        // gives orders by itself.
        match.host.createModule = (slot, battle) => slot == ModuleSlot.AI ? new Module(battle) : null;
        var battle = match.Load();
        return (battle, new(battle.GetModule<Module>()!, battle.players.players[0], complexity));
    }

    /// <summary>
    /// The battle moves first, so that the bot decides on the state of the same frame. Both use
    /// steps of 0.033 seconds, and 6 seconds are 182 frames.
    /// </summary>
    private static void Play(Battle battle, AIQuorne bot, float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.033f)
        {
            battle.PlayFrame();
            bot.Update(0.033f);
        }
    }

    /// <summary>
    /// Each order reads as source, count and target, so "0, 30, 2" is 30 units from building 0 to
    /// building 2. The text holds the orders of all players since the start.
    /// </summary>
    private static string GetSends(Battle battle) => string.Join("; ", GetOrders(battle, "MoveUnits_RPC"));
}
