/*
 * Checks skills that kill, convert or throw units of an army, and how the kills are counted for
 * victim and caster. Most tests call CastOnArmy, which returns just after the skill is activated,
 * so the battle has to be advanced before results can be read. They then compare player
 * statistics, unit owners or positions along the route. Moving effects such as the cart and the
 * whirlwind are followed through the place they report. Tests that need special buildings or slots
 * build their match themselves.
 */
using KX;
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Gameplay.PlayerStatistic.Key;

namespace Simulation.Tests.Battles.Skills;

/// <summary>The second player casts skills on an army of the first, which is in the middle of its route to the right.</summary>
public class KillingUnitsTests
{
    /// <summary>
    /// Has no range, so it selects buildings wherever they are.
    /// </summary>
    private static readonly SkillPointsFilter everyBuilding = new();

    [Theory]
    [InlineData("three", 3)]
    [InlineData("nobody", 0)]
    [InlineData("all", 20)]
    [InlineData("three around buildings", 3)]
    [InlineData("five by lightning", 5)]
    [InlineData("all by lightning", 20)]
    [InlineData("seven by a whirlwind", 7)]
    [InlineData("all by a train that meets them", 20)]
    [InlineData("nobody by a train that goes elsewhere", 0)]
    [InlineData("all by hail", 20)]
    [InlineData("nobody by hail for buildings", 0)]
    public void EachKillingSkillKillsItsNumberAndCreditsCaster(string effect, int expected)
    {
        // The limits have different meanings at their ends: maxKills = 0 kills nobody and -1
        // everybody, while randomUnitsCount = 0 of the lightning means all. Around buildings, the
        // limit of 3 holds for the whole skill, although both houses are near enough to the army
        // to reach it within 800. Hail kills marching units through its unitsFilter, so a
        // pointsFilter alone leaves the army alive.
        var (battle, _) = CastOnArmy([effect switch
        {
            "three" => new UnitsKill { maxKills = 3 },
            "nobody" => new UnitsKill { maxKills = 0 },
            "all" => new UnitsKill { maxKills = -1, killEvery = 0.5f },
            "three around buildings"
                => new PointsUnitsKill
                {
                    maxKills = 3, filter = new() { inRange = 800 }, executeFilterEnabled = true, executeFilter = everyBuilding,
                    ignoreSkillFilter = true,
                },
            "five by lightning" => new UnitsChainLightning { randomUnitsCount = 5 },
            "all by lightning" => new UnitsChainLightning { randomUnitsCount = 0 },
            "seven by a whirlwind" => new UnitsTornado { maximumUnitsToKill = 7 },
            "all by a train that meets them"
                => new UnitsKillTrain { targetPosition = new(-500, 0), size = new(60, 400), speed = 300, maxSpeed = 300 },
            "nobody by a train that goes elsewhere"
                => new UnitsKillTrain { targetPosition = new(0, 500), size = new(10, 10), speed = 300, maxSpeed = 300 },
            "all by hail" => new UnitsBlizzardRain { bulletsCount = 3, explosionPositions = [default], unitsFilter = new() { inRange = 600 } },
            "nobody by hail for buildings" => new UnitsBlizzardRain { bulletsCount = 3, explosionPositions = [default], pointsFilter = new() },
            _ => throw new NotSupportedException(effect),
        }], units: 20, duration: 2);
        // The skill lasts 2 seconds, so all its kills are done after 3.
        Advance(battle, 3);
        var players = battle.players.players;
        // The same deaths are counted twice, as losses of the army's player and as kills of the
        // caster.
        Assert.Equal((expected, expected), (players[0].stats.Get(UnitsDeadBySkills), players[1].stats.Get(UnitsKilledByPlayerSkills)));
        Assert.Equal(expected, players[1].stats.Get(SkillSlot1AffectedUnits));
    }

    /// <summary>All players have the same two cards, but the caster has swapped them.</summary>
    [Fact]
    public void KillsCountForTheSlotInWhichTheCasterHasTheCard()
    {
        // The match lists the deadly card first and the caster has it second. Counting by the
        // order of the match would put the 3 kills in slot 1 instead of slot 2.
        var (deadly, other) = (Card(new SkillUnitsFilter(), 1, new UnitsKill { maxKills = 3 }), Card(new SkillUnitsFilter(), 1));
        var setup = new TestMatch { skills = [deadly, other] }.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).CreateSetup();
        setup.mapHeader.players![1].skillReplacement.replacementItems =
        [
            new() { slotType = SkillSlotType.Slot1, skill = new() { levels = [new() { level = 1, skill = other }] } },
            new() { slotType = SkillSlotType.Slot2, skill = new() { levels = [new() { level = 1, skill = deadly }] } },
        ];
        // The replaced slots are part of the setup, so the battle is made from it directly.
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        Send(battle, 20);
        Advance(battle, 4);
        var caster = battle.players.players[1];
        // Slot index 1 is the second slot, the one with the deadly card.
        Cast(caster, default, slot: 1);
        Advance(battle, 1);
        Assert.Equal((0, 3), (caster.stats.Get(SkillSlot1AffectedUnits), caster.stats.Get(SkillSlot2AffectedUnits)));
    }

    [Fact]
    public void FlightFactorSetsHowFarDeadUnitsAreThrown()
    {
        Assert.Equal((100, 200), (FindFlight(1), FindFlight(2)));

        static float FindFlight(float flight)
        {
            var (battle, unit) = CastOnArmy([new UnitsKill { maxKills = 1, flight = flight }]);
            // The unit is still alive here, as the kill comes when the battle advances. The range
            // of 100 is then multiplied by the flight: 100 * 1 and 100 * 2.
            unit.values.killBulletRange = 100;
            Advance(battle, 0.5f);
            return MathF.Round(Vector2.Distance(unit.position, unit.values.deadBody.moveDeadBodyKillTargetPoint));
        }
    }

    /// <summary>The cart starts at the caster's house on the right. Its path is 800 long, and at the end it turns around.</summary>
    [Fact]
    public void KillTrainFollowsAimedRouteAndComesBack()
    {
        // The target is 900 away, but the cart turns at the end of the road after 800.
        var cart = new UnitsKillTrain
        {
            followsRoad = true, comesBack = true, targetPosition = new(0, 900), size = new(80, 400), speed = 400, maxSpeed = 400,
        };
        var (battle, _) = CastOnArmy([cart], units: 20, duration: 10);
        // At a speed of 400 the cart goes from 400 to 0 in the first second, reaches the end at
        // -400 in the next, and is at 0 again on its way back in the third.
        foreach (var expected in new[] { 0, -400, 0 })
        {
            Advance(battle, 1);
            var place = Assert.Single(battle.skills.FindEffects<UnitsKillTrain.Modificator>()).FindMovingPlace(1)!.Value;
            Assert.Equal(expected, place.x, 30f);
        }
        Assert.Equal(20, battle.players.players[0].stats.Get(UnitsDeadBySkills));
        AssertRepeatable(battle, 40);
        // The cart is home after about 4 seconds, and its effect ends then, well before the 10
        // seconds of the card.
        Assert.Empty(battle.skills.FindEffects<UnitsKillTrain.Modificator>());
    }

    /// <summary>The house is at 400, and the cart rolls 530 to the left from there.</summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(-165, 0, true)]
    [InlineData(-175, 0, false)]
    [InlineData(0, 60, false)]
    public void KillTrainPreviewShowsWhichUnitsAreHit(float x, float y, bool expected)
    {
        // The centre of the cart stops at 400 - 530 = -130. Half its length of 80 reaches 40
        // further, to -170, so -165 is hit and -175 is not. Half its width is 20, so a unit 60
        // beside the path is missed.
        var cart = new UnitsKillTrain { followsRoad = true, targetPosition = new(530, 0), size = new(80, 40) };
        var (battle, _) = CastOnArmy([cart], units: 20);
        var path = cart.FindPath(battle.players.players[1], default)!.Value;
        Assert.Equal(expected, cart.Hits(path, new(x, y)));
    }

    [Fact]
    public void TornadoMovesInWideningEllipse()
    {
        var (battle,
            _) = CastOnArmy([new UnitsTornado { ellipseSize = new(400, 200), angularSpeed = 90, expandEllipseDuration = 2, maximumUnitsToKill = -1 }],
                range: 10, duration: 5);
        var whirl = Assert.Single(battle.skills.FindEffects<UnitsTornado.Modificator>());
        // The whirlwind turns by 90 degrees per second while its ellipse grows for 2 seconds.
        // After 1 second it is a quarter round at half size, so 100 / 2 = 50 above the centre.
        // After 2 seconds it is at the full half-width of 200 on the left, and after 3 at the
        // half-height of 100 below.
        foreach (var expected in new Vector2[] { new(0, 50), new(-200, 0), new(0, -100) })
        {
            Advance(battle, 1.01f);
            var place = whirl.FindMovingPlace(1)!.Value;
            // The tolerance of 12 allows for the steps of 1.01 seconds, which carry it slightly
            // past each quarter.
            Assert.Equal(0, Vector2.Distance(expected, place), 12f);
        }
    }

    [Fact]
    public void BetrayalGardenChangesOwnerOnlyWhileUnitsAreInside()
    {
        var (battle, unit) = CastOnArmy([new UnitsBetrayalGarden()], range: 100, duration: 4);
        battle.Run(2);
        var (origin, caster) = (battle.players.players[0], battle.players.players[1]);
        // The unit has changed sides within two ticks and is in a group that counts one unit.
        Assert.Equal((caster, 1), (unit.owner, unit.group.countWithoutDead));
        Advance(battle, 1);
        Assert.Same(caster, unit.owner);
        Advance(battle, 1); // it has walked out of the garden
        // The garden lasts 4 seconds and only about 2 have passed, so the unit returns because it
        // has left the radius of 100 and not because the skill is over.
        Assert.Equal((origin, true), (unit.owner, unit.position.x > 100));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void BetrayalGardenReturnsUnitsAtItsEndExceptStayingShare(float stayingShare, int owner)
    {
        // The garden has no range limit here, so nobody can walk out of it, and the change back
        // can only come at its end.
        var (battle, unit) = CastOnArmy([new UnitsBetrayalGarden { stayingShare = stayingShare }], units: 12, duration: 1);
        // The garden is still active after these ticks. The states restored on the way thus
        // include units that belong to the other player for a time.
        AssertRepeatable(battle, 20);
        Assert.Equal((1, 12), (unit.owner.index, unit.group.countWithoutDead));
        Advance(battle, 1);
        Assert.Equal((owner, 12), (unit.owner.index, unit.group.countWithoutDead));
    }

    [Fact]
    public void BetrayalGarden2ConvertsSomeUnitsAndKillsOthers()
    {
        var (battle, unit) = CastOnArmy([new UnitsBetrayalGarden2 { unitsMaxCount = 3, chanceToKill = 1, attackCoefficient = Times(2) }], units: 10);
        Advance(battle, 2);
        // Three units are converted and the chance of 1 kills the rest, 10 - 3 = 7. The skill
        // lasts 1 second, so after 2 seconds this conversion has proved to be lasting.
        Assert.Equal((1, 3, 2f), (unit.owner.index, unit.group.countWithoutDead, unit.values.attackCoefficient));
        Assert.Equal(7, battle.players.players[0].stats.Get(UnitsDeadBySkills));
    }

    /// <summary>The first unit's route of 800 is inside the area up to 700.</summary>
    [Theory]
    [InlineData(0, false, 650, 670)]
    [InlineData(0.9f, false, 680, 720)]
    [InlineData(0, true, 650, 670)]
    public void UnitsAreBlownToTheEdgeOfTheAreaInTheirOrder(float minPart, bool isFromRight, float from, float to)
    {
        // From the right, the caster's own army is blown. Distances are measured along the route,
        // so the same numbers apply in both directions.
        var (battle, first) = CastOnArmy([new UnitsBlast { blastFullPathProportion = minPart }], units: 24, range: 300, duration: 0, isFromRight);
        battle.Run(1);
        var before = first.values.currentDistance;
        battle.Run(7);
        // About 4 seconds of walking at 90, before the blast has moved the unit.
        Assert.Equal(360, before, 100f);
        // The normal walk of 7 ticks is subtracted, so that what remains is the place to which the
        // blast has carried the unit.
        Assert.InRange(first.values.currentDistance - 7 * 90 * TickTime, from, to);
        // GroupBy keeps the order of the units within a lane. If this order is still the one from
        // front to back, nobody has overtaken another unit.
        foreach (var lane in Units(first.group).GroupBy(unit => unit.values.splineIndex))
            Assert.Equal(lane.OrderByDescending(unit => unit.values.currentDistance), lane);
    }

    [Fact]
    public void ChainLightningAlsoKillsUnitsInNearestBuildings()
    {
        // The nearest hostile building loses half of its units and the second nearest a fifth. The
        // third has no coefficient and loses none.
        var lightning = new UnitsChainLightning { buildingsLoseUnitsCoefficient = [0.5f, 0.2f] };
        var match = new TestMatch { skills = [Card(new SkillUnitsFilter(), 2, lightning)] }.Add(-500, 0, 1, 30).Add(500, 0, 2, 20)
            .Add(-500, 900, 1, 20).Add(-500, 300, 1, 20);
        // Garrisons must not grow during the 6 seconds, or the exact numbers below would not hold.
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = match.Load();
        Send(battle, 10);
        Advance(battle, 4);
        Cast(battle.players.players[1], default);
        Advance(battle, 2);
        // The first house sent 10 of 30 and loses half of the other 20. The last one, at 300, is
        // the second nearest and loses 20 * 0.2 = 4. The house at 900 and the caster's own house
        // keep their 20.
        Assert.Equal([10, 20, 20, 16], battle.gameplay.points.Select(point => point.garrison.value));
        Assert.Equal(10 + 10 + 4, battle.players.players[1].stats.Get(UnitsKilledByPlayerSkills));
    }

    [Fact]
    public void BlizzardRainUsesEachPositionInRandomOrder()
    {
        // The places are relative to the area and not map positions: a 1 here ends up far more
        // than 1 from the centre.
        Vector2[] places = [new(-1, 0), new(1, 0), new(0, 1), new(0, -1), new(0, 0)];
        var (battle,
            _) = CastOnArmy([new UnitsBlizzardRain
            {
                bulletsCount = 10, dropTime = 0.3f, explosionPositions = places, unitsFilter = new() { inRange = 20 },
            }], units: 30, range: 100, duration: 2);
        HashSet<Vector2> seen = [];
        for (var i = 0; i < 40; i++)
        {
            // A stone exists only for a while, so the places are collected at each tick. The set
            // keeps one entry for places used again, as ten stones share five places.
            battle.AdvanceTick();
            foreach (var stone in battle.environment.skillObjects.GetSkillObjects()) seen.Add(stone.position);
        }
        Assert.Equal(5, seen.Count);
        // The limit is just above 100 - 20 = 80, so a stone's own range of 20 stays about within
        // the area of 100.
        Assert.All(seen, place => Assert.InRange(place.magnitude, 0, 81));
        AssertRepeatable(battle, 30);
    }
}
