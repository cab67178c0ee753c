using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Database.EnergySkills.Filters.SkillPointsFilter;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;
using static VL2.Gameplay.Modules.PlayersModule;

namespace Simulation.Tests.Battles.Skills;

/// <summary>The first player aims at building 0. The others are to its right, except 1, which is above it.</summary>
public class PointsFilterTests
{
    private readonly PointsSuppressDefense curse = new();
    private readonly Battle battle;

    public PointsFilterTests()
    {
        var card = TestSkill.Card(new SkillPointsFilter { inRange = 10 }, 10, curse);
        card.skillDescription!.skillResource!.botSkill = SkillType.Lock;
        battle = new TestMatch { playersCount = 3, skills = [card] }.Add(0, 0, 1, 5).Add(0, 90, 2, 5, level: 3)
            .Add(100, 0, 2, 5, PointInfo.Type.Tower, level: 2)
            .Add(200, 0, 0, 5).Add(300, 0, 3, 5, level: 2).Add(2000, 0, 3, 5).Load();
    }

    public static TheoryData<SkillPointsFilter, int[]> filters => new()
    {
        { new(), [0, 1, 2, 3, 4] },
        { new() { onlyInsideScreen = false }, [0, 1, 2, 3, 4, 5] },
        { new() { inRange = 170 }, [0, 2] }, // vertical distances count more, as on the flattened ground
        { new() { inRange = 200 }, [0, 1, 2, 3] },
        { new() { inRange = 0 }, [] },
        { new() { typeFilter = PointInfo.Type.Tower | PointInfo.Type.Smithy }, [2] },
        { new() { raceFilter = RaceInfo.Race.Race2 }, [] },
        { new() { levelFrom = 2 }, [1, 2, 4] },
        { new() { levelFrom = 2, levelTo = 2 }, [2, 4] },
        { new() { ownerFilter = PlayersFilter.Me }, [0] },
        { new() { ownerFilter = PlayersFilter.Enemies }, [1, 2, 4] },
        { new() { ownerFilter = PlayersFilter.Neutral }, [3] },
        { new() { ownerFilter = PlayersFilter.EnemiesAndNeutral, oneNearest = true }, [1] },
        { new() { ownerFilter = PlayersFilter.EnemiesAndNeutral, oneNearest = true, inRange = 89 }, [] }, // the range is a circle on the screen
        { new() { ownerFilter = PlayersFilter.EnemiesAndNeutral, oneNearest = true, inRange = 90 }, [1] },
        { new() { sortByDistance = SortDistanceType.MostDistant }, [4, 3, 2, 1, 0] },
        { new() { sortByDistance = SortDistanceType.Nearest, oneNearest = true, maxAmount = 2 }, [0, 1] },
        { new() { sortByLevel = SortLevelType.Asc }, [0, 3, 2, 4, 1] },
        { new() { sortByLevel = SortLevelType.Desc, sortByDistance = SortDistanceType.MostDistant }, [1, 4, 2, 3, 0] },
        { new() { maxAmount = 2 }, [0, 1] },
        { new() { maxAmount = 0 }, [] },
        { new() { affectsOnlyFirstPlayerPoints = true, sortByDistance = SortDistanceType.MostDistant }, [4] },
        { new() { affectsOnlyFirstPlayerPoints = true, ownerFilter = PlayersFilter.Enemies, maxAmount = 3 }, [1, 2] },
    };

    [Theory]
    [MemberData(nameof(filters))]
    public void SkillPointsFilterSelectsAndSortsBuildings(SkillPointsFilter filter, int[] expected)
        => Assert.Equal(expected, filter.GetObjects(Cast())!.Select(point => ((PointInfo)point).index));

    [Fact]
    public void SelectPointOwnersReturnsEachOwnerOnce()
    {
        var filter = new SkillPointsFilter
        {
            selectPointOwners = true, ownerFilter = PlayersFilter.Enemies, sortByDistance = SortDistanceType.MostDistant,
        };
        Assert.Equal([2, 1], filter.GetObjects(Cast())!.Select(player => ((Player)player).index));
    }

    /// <summary>The position and the maximum number of a skill's targets don't affect which buildings the player could aim at.</summary>
    [Fact]
    public void PossibleTargetsDontDependOnTheCurrentAim()
    {
        List<VL2.Database.Skills.IModifiable> found = [];
        new SkillPointsFilter { inRange = 10, oneNearest = true, maxAmount = 1, ownerFilter = PlayersFilter.Enemies }.FindPossible(found, Cast());
        Assert.Equal([1, 2, 4], found.Select(point => ((PointInfo)point).index));
    }

    /// <summary>Building 2 is already disabled by a skill. Some skills can't be cast on top of others.</summary>
    [Theory]
    [InlineData(SkillType.Freeze, SkillType.Lock, false, false)]
    [InlineData(SkillType.Lock, SkillType.Freeze, false, false)] // nor twice, if the skill excludes others at all
    [InlineData(SkillType.Lock, null, false, true)]
    [InlineData(SkillType.Freeze, SkillType.WarChains, false, true)]
    [InlineData(SkillType.None, SkillType.Lock, false, true)]
    [InlineData(SkillType.Freeze, SkillType.Lock, true, true)]
    public void ExcludedSkillTypesCantTargetSameBuilding(SkillType type, SkillType? excluded, bool ignores, bool isFree)
    {
        curse.ignoreModificatorFilterTest = ignores;
        TestSkill.Cast(battle.players.players[0], battle.gameplay.points[2].position);
        var other = new SkillData { botSkill = type, excludeSkillsTypes = excluded is { } one ? [one] : [] };
        SkillPointsFilterBase[] filters = [new SkillPointsFilter { typeFilter = PointInfo.Type.Tower },
            new SkillRandomPointsFilter { typeFilter = PointInfo.Type.Tower }];
        Assert.All(filters, filter => Assert.Equal(isFree ? 1 : 0, (filter.GetObjects(new(battle.players.players[0], other, default)) ?? []).Count));
    }

    [Fact]
    public void ExclusiveSkillCantBeCastTwiceOnSameBuilding()
    {
        var card = TestSkill.Card(new SkillPointsFilter { inRange = 10 }, 10, new PointsSuppressDefense(), new PointsSuppressDefense());
        var skill = card.skillDescription!.skillResource!;
        (skill.botSkill, skill.excludeSkillsTypes) = (SkillType.Lock, [SkillType.Freeze]);
        var match = new TestMatch { skills = [card] }.Add(0, 0, 1, 5).Load();
        match.players.players[0].SetEnergyLevel(50);
        for (var i = 0; i < 2; i++) match.skills.StartSkillForPlayer(match.players.players[0], default, skill, checkCooldown: false);
        Assert.Equal(2, match.gameplay.points[0].modificators.Count());
    }

    [Fact]
    public void BuildingsWithoutUseSkillsFlagCantBeTargeted()
    {
        battle.gameplay.points[2].DisableAllowFlags(PointInfo.AllowType.UseSkills);
        Assert.Equal([0, 1, 3, 4], new SkillPointsFilter().GetObjects(Cast())!.Select(point => ((PointInfo)point).index));
    }

    [Fact]
    public void SkillRandomPointsFilterPicksOneMatchOrNull()
    {
        var found = Enumerable.Range(0, 40)
            .Select(_ =>
                ((PointInfo)Assert.Single(new SkillRandomPointsFilter
                {
                    ownerFilter = PlayersFilter.Enemies, inRange = 1,
                }.GetObjects(Cast())!)).index);
        Assert.Equal([1, 2, 4, 5], found.Distinct().Order());
        Assert.Null(new SkillRandomPointsFilter { levelFrom = 4 }.GetObjects(Cast()));
    }

    private SkillCast Cast() => new(battle.players.players[0], new(), default);
}
