/*
 * Tests where and when a computer player casts its skill. Load builds a map with a card that is
 * marked with the kind of skill, gives the player energy and delays its normal actions forever, so
 * that the orders come from the skill assistant. Send puts armies on the roads. The tests then
 * play frames and read the recorded casts, comparing their position, their number or the order in
 * which skill and army follow each other.
 */
using KX;
using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.AI.TestBots;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace Simulation.Tests.Battles.AI;

/// <summary>
/// The first player is a computer player with one skill, and does nothing else. It owns the two buildings in the west. Those in the east belong to
/// the other player, and those in between are neutral.
/// </summary>
public class SkillAssistantTests
{
    /// <summary>
    /// In the text of these orders the first number is the player's index, and the third and fourth
    /// are the position.
    /// </summary>
    private const string Cast = "ActivateSkillElement_RPC";

    /// <summary>
    /// Load gives these kinds a card that selects units in an area. The others get one that selects
    /// the nearest building.
    /// </summary>
    private static readonly SkillType[] areForUnits
        = [SkillType.FogOfWar, SkillType.Freeze, SkillType.IncreaseUnitsSpeed, SkillType.KillTrain, SkillType.Reverse, SkillType.Sacrifice,
            SkillType.Slowdown, SkillType.ThrowBack, SkillType.UfoTower];

    /// <summary>The armies between the buildings, such as "2>0:30", and the building or route that the skill has to hit.</summary>
    [Theory]
    [InlineData(SkillType.Freeze, "2>4:30 3>5:10", "2>4")]
    [InlineData(SkillType.Reverse, "2>4:30 3>1:10", "3>1")]
    [InlineData(SkillType.ThrowBack, "2>4:30 3>1:10", "3>1")]
    [InlineData(SkillType.UfoTower, "2>4:30 3>1:10", "3>1")]
    [InlineData(SkillType.Slowdown, "2>4:30 3>1:40", "3>1")]
    [InlineData(SkillType.Slowdown, "3>5:30 1>3:15 2>3:40", "2>3")]
    [InlineData(SkillType.WarChains, "0>2:5 3>2:40", "3>3")]
    [InlineData(SkillType.Teleport, "3>1:40", "0>0")]
    [InlineData(SkillType.SkeletonArmy, "", "3>3")]
    [InlineData(SkillType.IllusionWave, "", "0>0")]
    [InlineData(SkillType.IncreaseUnitsSpeed, "5>1:20 1>0:10 0>1:40", "0>1")]
    [InlineData(SkillType.Sacrifice, "2>4:30 0>3:20", "0>3")]
    [InlineData(SkillType.Mines, "3>1:10 2>0:30", "2>0")]
    [InlineData(SkillType.Invulnerability, "3>1:40 2>0:20", "1>1")]
    [InlineData(SkillType.GrimHarvest, "3>1:40 2>0:20", "1>1")]
    [InlineData(SkillType.ChargeTowers, "5>1:20", "1>1")]
    [InlineData(SkillType.Panic, "1>3:10", "3>3")]
    [InlineData(SkillType.Plague, "", "2>2")]
    [InlineData(SkillType.PointUpgrade, "", "1>1")]
    [InlineData(SkillType.BetrayalGarden, "3>1:40 2>0:20", "1>1")]
    [InlineData(SkillType.RecoverUnits, "", "1>1")]
    [InlineData(SkillType.IncreaseProductionX2, "", "1>1")]
    [InlineData(SkillType.FogOfWar, "2>4:30 0>3:20", "0>3")]
    [InlineData(SkillType.FullMorale, "0>3:30", "3>3")]
    [InlineData(SkillType.IncreaseMorale, "2>0:40", "0>0")]
    [InlineData(SkillType.IncreaseSpeedArea, "3>1:40 2>4:50", "1>1")]
    [InlineData(SkillType.KillLeavingUnits, "3>2:40 2>3:10", "3>3")]
    [InlineData(SkillType.KillTrain, "2>4:30 3>1:20", "3>1")]
    public void EachSkillIsCastWhereItHelps(SkillType kind, string armies, string place)
    {
        var battle = Load(kind);
        Send(battle, armies);
        battle.guard = new(battle);
        var order = PlayUntil(battle, Cast).Split(", ");
        var position = new Vector2(float.Parse(order[2]), float.Parse(order[3]));
        var ends = place.Split('>').Select(index => Point(battle, int.Parse(index)).position).ToArray();
        // The detour over the position is 0 on the straight line between both ends and grows with
        // the distance from it. For a single building such as "1>1" it is twice the distance, so
        // 60 allows 30. Halfway along a route of 600 it allows about 137 to the side, which leaves
        // room for a curved road.
        Assert.InRange(Vector2.Distance(ends[0], position) + Vector2.Distance(position, ends[1]) - Vector2.Distance(ends[0], ends[1]), 0, 60);
    }

    /// <summary>The village with the largest garrison isn't always the one that has produced the most soldiers.</summary>
    [Fact]
    public void TheMostProductiveEnemyVillageIsDowngraded()
    {
        var battle = Load(SkillType.Downgrade);
        // Enemy building 2 has 45 soldiers and this one 40, so a choice by garrison would hit the
        // wrong building.
        Point(battle, 3).houseModule.values.producedUnits = 60;
        var (order, place) = (PlayUntil(battle, Cast).Split(", "), Point(battle, 3).position);
        Assert.Equal((place.x, place.y), (float.Parse(order[2]), float.Parse(order[3])));
    }

    /// <summary>In each case all buildings are far from the centre of a map of several screens.</summary>
    [Theory]
    [InlineData(2600, 0)]
    [InlineData(-2600, 1700)]
    public void SkillTargetsAreFoundFarFromMapCentre(float x, float y)
    {
        var battle = Load(SkillType.Freeze, from: new(x, y));
        Send(battle, "2>4:30");
        var order = PlayUntil(battle, Cast).Split(", ");
        // The army walks from x + 600 to x, always at about y - 400. The centre of this way and
        // half its length cover just that route.
        Assert.InRange(Vector2.Distance(new(float.Parse(order[2]), float.Parse(order[3])), new(x + 300, y - 400)), 0, 300);
    }

    /// <summary>Armies this small, those of others, or none at all aren't worth the energy.</summary>
    [Theory]
    [InlineData(SkillType.Freeze, "2>4:4")]
    [InlineData(SkillType.Reverse, "2>4:30 3>1:4")]
    [InlineData(SkillType.Slowdown, "2>4:30 3>1:15 3>2:20")]
    [InlineData(SkillType.Sacrifice, "3>1:30 0>3:4")]
    [InlineData(SkillType.Mines, "2>4:30 3>1:4")]
    [InlineData(SkillType.Invulnerability, "3>1:10")]
    [InlineData(SkillType.Teleport, "3>1:10")]
    [InlineData(SkillType.GrimHarvest, "3>5:40")]
    [InlineData(SkillType.ChargeTowers, "3>2:30")]
    [InlineData(SkillType.Panic, "3>1:30")]
    [InlineData(SkillType.FreezeWave, "2>4:30")]
    [InlineData(SkillType.SpiritedAway, "2>4:30")]
    [InlineData(SkillType.Wind, "2>4:30 0>1:30")]
    [InlineData(SkillType.FullMorale, "0>4:30 3>1:10")]
    [InlineData(SkillType.StealSkill, "2>0:30")]
    [InlineData(SkillType.AverageMorale, "2>0:30")]
    [InlineData(SkillType.BreakAllMagic, "2>0:30")]
    public void SkillIsNotCastWithoutWorthwhileTarget(SkillType kind, string armies)
    {
        var battle = Load(kind);
        Send(battle, armies);
        // About 10 seconds. The skill has no wait and the energy is there from the start, so only
        // the missing target can hold it back.
        for (var frames = 0; frames < 300; frames++) battle.PlayFrame();
        Assert.Empty(GetOrders(battle, Cast));
    }

    /// <summary>
    /// Behind good walls 27 soldiers are as strong as 40. With more attackers the building falls anyway, and with fewer than 27 it never does.
    /// </summary>
    [Theory]
    [InlineData(20, false)]
    [InlineData(34, true)]
    [InlineData(45, false)]
    public void IgnoreDefenceIsCastOnlyWhenItDecidesTheFight(int attackers, bool isCast)
    {
        var battle = Load(SkillType.IgnoreDefence);
        Point(battle, 3).garrison.value = 20; // seven more are produced before the attackers arrive
        // The defence makes 27 soldiers count as 40.5. Only 34 lies between the two numbers, where
        // the skill turns a defeat into a victory.
        Point(battle, 3).defence.values.personalDefenceValue = 1.5f;
        TestMarch.Send(battle, attackers, 0, 3);
        for (var frames = 0; frames < 450; frames++) battle.PlayFrame();
        Assert.Equal(isCast, GetOrders(battle, Cast).Any());
    }

    /// <summary>The skill changes the army that follows, so the army must not leave earlier.</summary>
    [Theory]
    [InlineData(SkillType.Teleport, "0>1")]
    [InlineData(SkillType.IllusionWave, "0>3")]
    [InlineData(SkillType.CloseRows, "0>5")]
    [InlineData(SkillType.FreezeWave, "1>3")]
    [InlineData(SkillType.Hypnosis, "2>0")]
    [InlineData(SkillType.Oneness, "1>0")]
    [InlineData(SkillType.SpiritedAway, "1>2")]
    [InlineData(SkillType.Wind, "0>2")]
    public void ArmyLeavesOnlyAfterSkillThatAffectsIt(SkillType kind, string way)
    {
        var battle = Load(kind);
        // This kind and those in the next line are tested with an enemy army on its way to
        // building 1. The others are cast without one.
        if (kind == SkillType.FreezeWave) TestMarch.Send(battle, 10, 3, 1);
        if (kind is SkillType.Teleport or SkillType.Oneness or SkillType.SpiritedAway or SkillType.Wind) TestMarch.Send(battle, 40, 3, 1);
        PlayUntil(battle, Cast);
        // The armies sent by TestMarch don't appear among these orders, so an order here would be
        // the player's own army leaving too early.
        Assert.Empty(GetOrders(battle, "MoveUnits_RPC"));
        var order = PlayUntil(battle, "MoveUnits_RPC").Split(", ");
        // With Hypnosis the army leaves from building 2, which belongs to the enemy.
        Assert.Equal(way, $"{order[0]}>{order[2]}");
        // The effect must still be on the building when the army leaves, or the skill would be
        // wasted.
        Assert.NotEmpty(Point(battle, int.Parse(order[0])).modificators);
    }

    /// <summary>Spells are removed if they harm the player's own army or help the enemy's.</summary>
    [Theory]
    [InlineData("0>2:40", AffectType.Negative, true)]
    [InlineData("0>2:40", AffectType.Positive, false)]
    [InlineData("1>2:40", AffectType.Negative, false)]
    [InlineData("1>2:40", AffectType.Positive, true)]
    [InlineData("0>2:40", AffectType.None, true)]
    [InlineData("1>2:40", AffectType.None, false)]
    public void BreakAllMagicIsCastOnlyIfItHelps(string army, AffectType kind, bool isCast)
    {
        // Slot 0 holds the skill under test, and slot 1 the spell that it has to remove. Both
        // players get both cards.
        var relief = TestSkill.Card(new SkillUnitsFilter { inRange = 150 }, 1, new UnitsDespell2());
        relief.skillDescription!.skillResource!.botSkill = SkillType.BreakAllMagic;
        // Without an affect type the player has to judge by the effect itself. A freeze counts as
        // harmful, so those two cases end like the negative ones.
        var spell = TestSkill.Card(new SkillUnitsFilter(), 1, kind == AffectType.None ? new UnitsFreeze() : new UnitsSpeedCoefficient());
        spell.skillDescription!.skillResource!.affectType = kind;
        var battle = Load([relief, spell]);
        Send(battle, army);
        // The army has to be on the road first, as the spell affects units and not buildings.
        TestMarch.Advance(battle, 2);
        TestSkill.Cast(battle.players.players[1], default, slot: 1);
        for (var frames = 0; frames < 100; frames++) battle.PlayFrame();
        // The prefix leaves out the cast of the other player, which isn't what is tested.
        Assert.Equal(isCast, GetOrders(battle, Cast).Any(order => order.StartsWith("0, 0")));
    }

    /// <summary>A stolen skill is in the thief's slot, and has a rule of its own.</summary>
    [Fact]
    public void StolenSkillsAreCast()
    {
        var theft = TestSkill.Card(new SkillPlayersFilter { playerFilter = PlayersModule.PlayersFilter.Me }, 20, new PlayersStealSkill());
        var booty = TestSkill.Card(new SkillUnitsFilter { inRange = 150 }, 1, new UnitsFreeze());
        // Each card needs its own clientId and kind, so that the stolen skill can be told from the
        // theft.
        foreach (var (number, kind, card) in new[] { (1, SkillType.StealSkill, theft), (2, SkillType.Freeze, booty) })
            (card.skillDescription!.skillResource!.clientId, card.skillDescription.skillResource.botSkill) = (number, kind);
        var battle = Load([theft, booty]);
        Send(battle, "1>2:30 1>0:30");
        TestMarch.Advance(battle, 1);
        // The other player uses the second card first. The first player's own copy waits 1000
        // seconds, so its second cast can only be the stolen one.
        TestSkill.Cast(battle.players.players[1], Point(battle, 1).position, slot: 1);
        for (var frames = 0; frames < 100; frames++) battle.PlayFrame();
        Assert.Equal(2, GetOrders(battle, Cast).Count(order => order.StartsWith("0,"))); // the theft and the stolen skill
    }

    /// <summary>The player casts the skill as soon as it is ready, and again only after the cooldown.</summary>
    [Fact]
    public void SkillIsCastWhenReadyAndAgainAfterCooldown()
    {
        // After 1 second the wait of 8 isn't over, and after 9 it is. After 15 it can't have
        // passed twice, so there is still one cast although the skill is ready again.
        var battle = Load(SkillType.IllusionWave, wait: 8);
        Advance(1);
        Assert.Empty(GetOrders(battle, Cast));
        Advance(8);
        Assert.Single(GetOrders(battle, Cast));
        Advance(6); // ready again after 5 seconds
        Assert.Single(GetOrders(battle, Cast));

        // Hides the Advance of TestMarch and plays whole ticks until the time is reached.
        void Advance(float seconds)
        {
            for (var time = 0f; time < seconds; time += TickTime) battle.PlayFrame();
        }
    }

    /// <summary>
    /// "2&gt;4:30 3&gt;5:10" sends 30 units from building 2 to 4 and 10 from 3 to 5. An empty text
    /// sends none, and a part without three values is skipped. This method hides the one of
    /// TestMarch with the same name, so that one has to be called with its class.
    /// </summary>
    private static void Send(Battle battle, string armies)
    {
        foreach (var army in armies.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (army.Split('>', ':') is [var from, var to, var count]) TestMarch.Send(battle, int.Parse(count), int.Parse(from), int.Parse(to));
    }

    /// <summary>Loads a match with skills. The player never uses the skill in its own second slot.</summary>
    private static Battle Load(SlotSkillInfo[] skills)
    {
        // Building 0 is the player's, 1 the enemy's and 2 neutral, unlike in the other overload,
        // which has six buildings.
        var match = new TestMatch { skills = skills }.Add(-600, 0, 1, 45).Add(600, 0, 2, 45).Add(0, 400, 0, 20);
        var battle = Start(match,
            new AIQuorneComplexityInfo { skillSlotAwaitDuration1 = 0, skillSlotAwaitDuration2 = 1000, firstActionDelay = float.PositiveInfinity });
        battle.players.players[0].SetEnergyLevel(100);
        return battle;
    }

    /// <summary>
    /// Loads the map with six buildings and one skill of the given kind. The wait is the time in
    /// seconds that the player lets pass before it uses the skill, and from moves the whole map
    /// away from the centre.
    /// </summary>
    private static Battle Load(SkillType kind, float wait = 0, Vector2 from = default)
    {
        var filter = new SkillPointsFilter { inRange = 100, oneNearest = true };
        var area = new SkillUnitsFilter
        {
            inRange = 150, ownerFilter = kind == SkillType.UfoTower ? PlayersModule.PlayersFilter.Me : PlayersModule.PlayersFilter.All,
        };
        // Only a few kinds need their own effect here. For the rest the botSkill set below decides
        // how the player uses the card, and a common effect is enough.
        SkillModificatorInfoBase effect = kind switch
        {
            SkillType.Hypnosis => new PointsHypnosis(),
            SkillType.RecoverUnits => new PointsRecoverUnits { recoverPercentTarget = 1 },
            SkillType.UfoTower => new PositionFlyingTower(), // it only arms its player's own units, but shoots at others
            _ => new PointsSuppressDefense(),
        };
        // The skeletons and the teleport are on the card for each kind, with an army of 55 and 80
        // percent of the units.
        var card = TestSkill.Card(areForUnits.Contains(kind) ? area : filter, 2, effect, new PointsSkeletonArmy { armyCount = 55 },
            new PointsTeleport { unitsTeleportPercent = 80, targetFilter = filter });
        card.skillDescription!.skillResource!.botSkill = kind;
        // Charging needs a tower to aim at, so building 1 is one in that case only.
        var type = kind == SkillType.ChargeTowers ? PointInfo.Type.Tower : PointInfo.Type.House;
        // Buildings 0 and 1 are the player's, 2 and 3 the enemy's, 4 and 5 neutral. The numbers in
        // the test cases depend on this order. Building 1 has a lower level and fewer soldiers
        // than the other three with an owner, which makes it the expected place for an upgrade or
        // for protection.
        var match = new TestMatch { skills = [card] }
            .Add(-600, -400, 1, 45, level: 4).Add(-600, 400, 1, 20, type, level: 3)
            .Add(600, -400, 2, 45, level: 4).Add(600, 400, 2, 40, level: 4)
            .Add(0, -400, 0, 90).Add(0, 400, 0, 20);
        // The buildings, the start of the view and the map size have to be set before Start, which
        // loads the match. Without an offset nothing moves.
        foreach (var point in match.map.points.list) point.position += from;
        match.map.environment.mapScrollerConfig.startPosition = from;
        (match.header.useCustomMapSize, match.header.customMapSize) = (true, new(8000, 5000));
        // An infinite delay stops the player's normal attacks and upgrades. Armies that it sends
        // in these tests therefore belong to a skill.
        var battle = Start(match,
            new AIQuorneComplexityInfo { skillSlotAwaitDuration1 = wait, unitsPerEnergy = 0.5f, firstActionDelay = float.PositiveInfinity });
        // Enough energy from the start, so that a cast never has to wait for it.
        battle.players.players[0].SetEnergyLevel(100);
        return battle;
    }
}
