using KX;
using VL2.Database.Managers;
using VL2.Learning;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Learning;

/// <summary>Tests which skills are unlocked and which parts count as complete. In all trees here the first two skills lead to the third.</summary>
public sealed class PassiveSkillGraphTests
{
    private const int Hero = 1, First = 1, Second = 5, Third = 7, Unknown = 9999;

    private static readonly int[] skills = [First, Second, Third, Unknown];

    public PassiveSkillGraphTests()
    {
        DatabaseManager.LoadIfNeeded();
        PassiveSkillTO.Up[] prices = [new() { runes = 20 }, new() { runes = 60 }];
        PassiveSkillTO.Skill[] priced = [.. skills.Select(skill => new PassiveSkillTO.Skill { id = skill, ups = prices })];
        ServerTables.instance.passiveSkills.data = new()
        {
            generalSkillTree = new() { skills = priced, graphs = [Describe(1, ":1"), Describe(2, ":2")] },
            heroes = [new() { heroId = Hero, skillTree = new() { skills = priced, graphs = [Describe(1, "")] } }],
        };
    }

    [Theory]
    [InlineData(0, 0, 0, "oo-", "---")]
    [InlineData(1, 0, 0, "Loo", "---")] // one of the two skills that lead there is enough
    [InlineData(1, 1, 0, "LLo", "---")]
    [InlineData(1, 1, 1, "LLL", "oo-")]
    [InlineData(1, 2, 1, "LLL", "oLo")]
    public void TheOwnTreeOpensPartByPart(int first, int second, int third, params string[] expected)
    {
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)ProfileRequestMask.Passive, passive = new() { skills = [0, first, 0, 0, 0, second, 0, third] },
        });
        Assert.Equal(expected, PassiveSkillsManager.GetGraph().Select(Read));
        Assert.All(PassiveSkillsManager.GetGraph().SelectMany(tier => tier.nodes), node => Assert.Equal(2, node.maxLevel)); // as many as are for sale
    }

    [Theory]
    [InlineData(0, 0, 0, "oo-")]
    [InlineData(2, 0, 0, "Lo-")]
    [InlineData(1, 1, 0, "ooo")] // both skills that lead there are begun
    [InlineData(0, 0, 1, "ooo")] // learned before the tree was changed
    [InlineData(1, 1, 1, "---", 0)]
    public void HeroSkillNeedsAllPreviousSkills(int first, int second, int third, string expected, int heroLevel = 5)
    {
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)ProfileRequestMask.Heroes,
            heroes = [new()
            {
                clientId = Hero, level = heroLevel,
                passiveSkills = new() { items = [new() { skillId = First, level = first }, new() { skillId = Second, level = second },
                    new() { skillId = Third, level = third }] },
            }],
        });
        Assert.Equal(expected, Read(PassiveSkillsManager.GetGraph(Hero)));
    }

    /// <summary>The owner of a server can put other skills there, which are then arranged in rows.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SkillPositionsComeFromRecordIfItMatches(bool areKnown)
    {
        var free = DatabaseManager.GetFilteredFirst<CustomPassiveGraph>()!;
        int[] there = [(int)free.items[0].skill, areKnown ? (int)free.items[1].skill : First];
        ServerTables.instance.passiveSkills.data = new()
        {
            generalSkillTree = new()
            {
                skills = [.. there.Select(skill => new PassiveSkillTO.Skill { id = skill, ups = [new()] })],
                graphs = [new() { tier = free.tier, nodes = [.. there.Select(skill => new PassiveSkillTO.Node { sl = $"{skill}:1" })] }],
            },
        };
        Vector2[] expected = areKnown ? [free.items[0].position, free.items[1].position] : [new(0, 0), new(1, 0)];
        Assert.Equal(expected, Assert.Single(PassiveSkillsManager.GetGraph()).nodes.Select(node => node.place));
    }

    private static string Read(PassiveSkillGraph graph)
        => string.Concat(graph.nodes.Select(node => node.isComplete ? 'L' : node.isUnlocked ? 'o' : '-'));

    private static PassiveSkillTO.Graph Describe(int tier, string level) => new()
    {
        tier = tier,
        nodes = [.. skills.Select(skill =>
            new PassiveSkillTO.Node { sl = $"{skill}{level}", toSLs = skill is First or Second ? [$"{Third}{level}", $"{Unknown}{level}"] : [] })],
    };
}
