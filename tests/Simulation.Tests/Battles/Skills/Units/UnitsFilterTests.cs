using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Database.EnergySkills.Filters.SkillZoneFilter;
using static VL2.Gameplay.Modules.PlayersModule;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Four units of the second player are 0, 100, 200 and 300 to the right of the first player's aim, and one is 60 above it.</summary>
public class UnitsFilterTests
{
    private static readonly Vector2[] places = [new(0, 0), new(100, 0), new(200, 0), new(300, 0), new(0, 60)];

    private readonly Battle battle = TestMarch.Create();
    private readonly UnitGroup group;
    private readonly List<Unit> units;

    public UnitsFilterTests()
    {
        group = TestMarch.Send(battle, places.Length, from: 1, to: 0);
        TestMarch.Advance(battle, 5);
        units = TestMarch.Units(group);
        for (var i = 0; i < places.Length; i++) Put(i, places[i], places[i]);
    }

    public static TheoryData<SkillUnitsFilter, int[]> filters => new()
    {
        { new(), [0, 1, 2, 3, 4] },
        { new() { ownerFilter = PlayersFilter.Me }, [] },
        { new() { inRange = 0 }, [] },
        { new() { inRange = 119 }, [0, 1] }, // vertical distances count more, as on the flattened ground
        { new() { inRange = 120 }, [0, 1, 4] },
        { new() { maxCount = 2 }, [0, 1] },
        { new() { maxCount = 0 }, [0, 1, 2, 3, 4] },
        { new() { inRange = 120, maxCount = 2 }, [0, 1] },
        { new() { checkInRect = true, inRect = new(200, 200) }, [0, 4] }, // the right edge doesn't belong to the area
        { new() { checkInRect = true, inRect = new(201, 100) }, [0, 1] },
        { new() { inRange = 50, rangeVelocity = 50 }, [0, 1] }, // after a second
        { new() { inRange = 200, ringWidth = 10 }, [2] },
        { new() { inRange = 100, rangeVelocity = 100, ringWidth = 10 }, [2] },
    };

    [Theory]
    [MemberData(nameof(filters))]
    public void SkillUnitsFilterSelectsUnitsByPosition(SkillUnitsFilter filter, int[] expected)
        => Assert.Equal(expected, Find(filter, new(battle.players.players[0], new(), default, time: 1, prevTime: 0.967f)));

    /// <summary>The radius of the ring grows from 90 to 110 within a tick, and the ring is 10 wide.</summary>
    [Theory]
    [InlineData(200, 120, false)] // not reached yet
    [InlineData(110, 110, true)]
    [InlineData(100, 100, true)] // the ring has passed the unit
    [InlineData(120, 90, true)] // the ring and the unit have passed each other
    [InlineData(94, 94, false)] // was hit before
    [InlineData(80, 80, false)]
    public void ARingHitsEachUnitOnceAsItPasses(float before, float now, bool isHit)
    {
        for (var i = 0; i < places.Length; i++) Put(i, new(before, 0), new(now, 0));
        var filter = new SkillUnitsFilter { inRange = 0, rangeVelocity = 100, ringWidth = 10 };
        Assert.Equal(isHit ? places.Length : 0, Find(filter, new(battle.players.players[0], new(), default, time: 1.1f, prevTime: 0.9f)).Length);
    }

    [Theory]
    [InlineData(ZoneType.Water, ZoneMatchType.Any, new[] { 1, 2 })]
    [InlineData(ZoneType.Water | ZoneType.Road, ZoneMatchType.Any, new[] { 1, 2, 3 })]
    [InlineData(ZoneType.Water | ZoneType.Road, ZoneMatchType.All, new[] { 2 })]
    public void UnitsAreChosenByTheGroundTheyStandOn(ZoneType zones, ZoneMatchType match, int[] expected)
    {
        units[1].values.zone = ZoneType.Water;
        units[2].values.zone = ZoneType.Water | ZoneType.Road;
        units[3].values.zone = ZoneType.Road;
        Assert.Equal(expected, Find(new SkillZoneFilter { zoneType = zones, matchType = match }, Cast()));
        Assert.Empty(Find(new SkillZoneFilter { zoneType = zones, matchType = match, ownerFilter = PlayersFilter.Me }, Cast()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void FiltersIgnoreDeadHeldAndFakeUnits(bool byGround)
    {
        foreach (var unit in units) unit.values.zone = ZoneType.Road;
        SkillFilterBase filter = byGround ? new SkillZoneFilter { zoneType = ZoneType.Road } : new SkillUnitsFilter();
        units[0].values.isDead = true;
        units[1].values.hold.skill = 1;
        Assert.Equal([2, 3, 4], Find(filter, Cast()));
        group.SetFlag(UnitGroup.GroupFlags.IsFake, true);
        Assert.Empty(Find(filter, Cast()));
        Assert.Equal([2, 3, 4], Find(filter, Cast() with { isAimed = true })); // players must not find out that it is an illusion
        Assert.Empty(Find(filter, Cast() with { owner = group.owner, isAimed = true }));
    }

    /// <summary>An effect with its own filter can use the range of its skill, which grows by 10 per second.</summary>
    [Theory]
    [InlineData(false, 10, 3, 50)]
    [InlineData(true, 10, 3, 80)]
    [InlineData(true, -1, 3, 50)]
    [InlineData(true, 10, 0, 50)]
    public void FilterCanCopyRangeOfItsSkill(bool untilItsEnd, float velocity, float duration, float expected)
    {
        SkillFilterCopierBase copier = untilItsEnd ? new SkillFilterVelocityToRangeCopier() : new SkillFilterRangeCopier();
        var own = new SkillPointsFilter { inRange = 5, maxAmount = 3 };
        var copy = (SkillPointsFilter)copier.ApplyToCopy(own, new()
        {
            filter = new SkillUnitsFilter { inRange = 50, rangeVelocity = velocity },
            deactivateConditionsInfo = [new SkillModificatorConditionTimeout { time = duration }],
        })!;
        Assert.Equal((expected, 3, 5), (copy.inRange, copy.maxAmount, own.inRange));
        Assert.Null(copier.ApplyToCopy(own, new()));
    }

    private void Put(int unit, Vector2 before, Vector2 now) => (units[unit].values.prevPosition, units[unit].values.position) = (before, now);

    private SkillCast Cast() => new(battle.players.players[0], new(), default);

    private int[] Find(SkillFilterBase filter, in SkillCast cast) => [.. filter.GetObjects(cast)!.Select(unit => units.IndexOf((Unit)unit))];
}
