using KX.Engine;
using Server.People;
using VL2.Database;
using VL2.ServerApi;
using static Server.Tests.People.SmallTree;

namespace Server.Tests.People;

public sealed class HeroTreeTests
{
    private readonly PlayerSimulation simulation = new(SmallTree.records);

    public static TheoryData<int, CraftPassiveSkillTO, ErrorCode> mistakes => new()
    {
        { 1, Learn(First, 1), ErrorCode.NOT_ENOUGH_MONEY },
        { 30, Learn(First, 2), ErrorCode.VALIDATION },
        { 30, Learn(Last, 1), ErrorCode.NOT_AVAILABLE },
        { 30, Learn(1, 1), ErrorCode.NOT_FOUND },
        { 30, Learn(First, 1, hero: 2), ErrorCode.NOT_FOUND },
        { 30, Learn(First, 1, hero: 8), ErrorCode.NOT_FOUND },
    };

    [Fact]
    public void EachSkillLevelCostsAPointAndUnlocksTheNextSkills()
    {
        simulation.Change(person => person.heroes[0].level = 6);
        foreach (var (skill, level, left) in new[] { (First, 1, 4), (First, 2, 3), (Second, 1, 2), (Last, 1, 1) })
        {
            simulation.player.Call(Calls.Skills.LearnForHero, Learn(skill, level));
            Assert.Equal(left, tree.skillPoints);
            Assert.Equal(ErrorCode.VALIDATION, simulation.player.Fail(Calls.Skills.LearnForHero, Learn(skill, level)));
        }
        Assert.Equal([(First, 2), (Second, 1), (Last, 1)], tree.items!.Select(item => (item.skillId, item.level)));
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, simulation.player.Fail(Calls.Skills.LearnForHero, Learn(First, 3)));
        simulation.Change(person => person.heroes[0].learned[First] = 3);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Skills.LearnForHero, Learn(First, 4)));
    }

    [Theory]
    [MemberData(nameof(mistakes))]
    public void LockedOrUnaffordableHeroSkillsCannotBeLearned(int level, CraftPassiveSkillTO request, ErrorCode expected)
    {
        simulation.Change(person => person.heroes[0].level = level);
        Assert.Equal(expected, simulation.player.Fail(Calls.Skills.LearnForHero, request));
        Assert.Empty(tree.items!);
    }

    /// <summary>A new version of the game may have different trees.</summary>
    [Fact]
    public void PointsOfRemovedSkillsAreReturned()
    {
        simulation.Change(person => (person.heroes[0].level, person.heroes[0].learned) = (6, new() { [77] = 3, [First] = 9 }));
        Assert.Equal((1, (First, 3)), (tree.skillPoints, tree.items!.Select(item => (item.skillId, item.level)).Single()));
    }

    [Fact]
    public void ExistingHeroesHaveAllTreePointsOfTheirLevel()
    {
        var person = PersonSerializer.Read("""{"heroes":[{"clientId":1,"level":6}]}"""u8.ToArray());
        Assert.Equal(5, simulation.player.server.rulebook.GetTree(1).CountPoints(person.heroes[0]));
    }

    private ProfileResponseTO.PassiveTreeSkills tree => simulation.profile.heroes![0].passiveSkills;

    private static CraftPassiveSkillTO Learn(int skill, int level, int hero = 1) => new() { heroId = hero, skillId = skill, skillLevel = level };
}

/// <summary>The records of the game, except that hero 1 has a tree of three skills, of which the first two lead to the last.</summary>
internal static class SmallTree
{
    public const int First = 901, Second = 902, Last = 903;

    private static readonly Lazy<MatchRecords> loaded = new(Load);

    public static MatchRecords records => loaded.Value;

    private static MatchRecords Load()
    {
        var loader = new RecordLoader(ContentFolder.Of("data"), RecordClasses.ofMatches);
        var skills = new[] { First, Second, Last }.Select(id => new HeroPassiveInfo { id = id, clientId = id, levels = [new(), new(), new()] });
        var records = new MatchRecords(new RecordIndex([.. loader.Origins.Keys.OfType<DatabaseItemBase>(), .. skills], isForEverybody: true));
        records.FindHero(1)!.heroPassiveGraph = new()
        {
            grid =
            {
                width = 2, height = 2,
                items = [new() { tag = First, connections = [Last] }, new() { tag = Second, connections = [Last] }, default, new() { tag = Last }],
            },
        };
        return records;
    }
}
