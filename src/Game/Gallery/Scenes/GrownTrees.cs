/*
 * Builds server-style data for skill trees: the tables that describe them and the progress made in
 * them. Describe covers the player's own tree and one tree for each hero. LearnOwn spreads a
 * number of learned levels over the own skills in their listed order: with 10 learned, the first
 * two of the eight have level 2 and the others level 1, and only the first tier's award is
 * acquired. Learn spends a hero's points step by step along the connections. Tables and progress
 * share the same price arrays and node lists, so they agree with each other.
 */
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using static VL2.ServerApi.ProfileResponseTO;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Gallery.Scenes;

/// <summary>What a <see cref="GrownPlayer"/> has learned, and the tables of the trees in which they did, as a server has them.</summary>
internal static class GrownTrees
{
    /// <summary>
    /// The first array holds the rune price of each tier of the own tree, the second the point
    /// price of each level of a hero's skill. Their lengths also set the number of tiers and
    /// levels.
    /// </summary>
    private static readonly int[] tiers = [20, 60, 120], pointsOfLevels = [1, 1, 2];

    /// <summary>The skills of the player's own tree, each with those to which it leads.</summary>
    private static readonly (PassiveSkill skill, PassiveSkill[] next)[] own =
    [
        (PassiveSkill.Unit_Speed, [PassiveSkill.Unit_Attack, PassiveSkill.Chest_Gold]),
        (PassiveSkill.Bld_Speed_Production, [PassiveSkill.Chest_Gold, PassiveSkill.Bld_Defence_Village]),
        (PassiveSkill.Unit_Attack, [PassiveSkill.Skill_Speed_Energy]),
        (PassiveSkill.Chest_Gold, [PassiveSkill.Skill_Speed_Energy, PassiveSkill.Bld_Speed_Fire]),
        (PassiveSkill.Bld_Defence_Village, [PassiveSkill.Bld_Speed_Fire, PassiveSkill.Bld_Village_Capacity]),
        (PassiveSkill.Skill_Speed_Energy, []),
        (PassiveSkill.Bld_Speed_Fire, []),
        (PassiveSkill.Bld_Village_Capacity, []),
    ];

    /// <summary>
    /// Every tier repeats the whole own tree, and its connections stay within the tier, because
    /// both ends carry the same number after the colon.
    /// </summary>
    public static PassiveSkillsTO Describe() => new()
    {
        generalSkillTree = new()
        {
            skills = [.. own.Select(node =>
                new PassiveSkillTO.Skill { id = (int)node.skill, ups = [.. tiers.Select(runes => new PassiveSkillTO.Up { runes = runes })] })],
            graphs = [.. Enumerable.Range(1, tiers.Length).Select(tier => new PassiveSkillTO.Graph
            {
                tier = tier,
                reward = new() { type = (int)Type.Chest, chest = new Chest { id = 11 + tier, count = 1 } },
                nodes = [.. own.Select(node =>
                    new PassiveSkillTO.Node { sl = $"{(int)node.skill}:{tier}", toSLs = [.. node.next.Select(next => $"{(int)next}:{tier}")] })],
            })],
        },
        heroes = [.. HeroesManager.GetItems().Select(hero => new PassiveSkillsTO.Item { heroId = hero.clientId, skillTree = Describe(hero) })],
    };

    /// <param name="learned">So many skills have each level of the first tier, and then of the next ones.</param>
    public static PassiveTO LearnOwn(int learned) => new()
    {
        skills = [.. Enum.GetValues<PassiveSkill>().Select(skill => Array.FindIndex(own, node => node.skill == skill) is >= 0 and var place
            ? (learned + own.Length - 1 - place) / own.Length : 0)],
        awardsAcquired = [.. Enumerable.Range(1, tiers.Length).Select(tier => learned >= tier * own.Length ? 1 : 0)],
    };

    /// <summary>Learns two levels of one skill after the other, and the last ones at the end, until no more points than these are left.</summary>
    public static PassiveTreeSkills Learn(HeroInfo hero, int level, int pointsLeft)
    {
        var nodes = FindNodes(hero);
        var levels = nodes.ToDictionary(node => node.tag, _ => 0);
        // Each level after the first gives one point, and each level above 10 one more: level 12
        // gives 11 + 2 = 13.
        var points = level - 1 + int.Max(0, level - 10);
        // Skills at level 2 sort last, so the dearer third levels wait until no other skill is
        // open. With four skills, 13 points and pointsLeft 0, two levels each cost 8 and two third
        // levels cost 4. The last point can't pay for another, so it remains.
        while (nodes.Where(IsOpen).OrderBy(node => levels[node.tag] == 2).FirstOrDefault() is { tag: > 0 } next
            && points - pointsOfLevels[levels[next.tag]] >= pointsLeft)
            points -= pointsOfLevels[levels[next.tag]++];
        return new()
        {
            skillPoints = points,
            items = [.. levels.Where(skill => skill.Value > 0)
                .Select(skill => new PassiveTreeSkills.Item { skillId = skill.Key, level = skill.Value })],
        };

        // A skill is open while it is below the top level and every skill that leads to it has at
        // least one level. The list is searched anew for each purchase, as one can open others.
        bool IsOpen(HeroPassiveGraph.Grid.Item node) => levels[node.tag] < pointsOfLevels.Length
            && nodes.All(before => levels[before.tag] > 0 || before.connections?.Contains(node.tag) != true);
    }

    private static PassiveSkillTO Describe(HeroInfo hero) => new()
    {
        skills = [.. FindNodes(hero)
            .Select(node =>
                new PassiveSkillTO.Skill
                {
                    id = node.tag, ups = [.. pointsOfLevels.Select(points => new PassiveSkillTO.Up { skillPoints = points })],
                })],
        graphs = [new()
        {
            // A hero's tree has a single tier, so its node names are plain tags without a tier
            // number.
            tier = 1,
            nodes = [.. FindNodes(hero)
                .Select(node => new PassiveSkillTO.Node { sl = $"{node.tag}", toSLs = [.. (node.connections ?? []).Select(tag => $"{tag}")] })],
        }],
    };

    /// <summary>
    /// A hero without a graph gets an empty list, so Learn then buys nothing and returns all points
    /// unspent.
    /// </summary>
    private static HeroPassiveGraph.Grid.Item[] FindNodes(HeroInfo hero)
        => [.. hero.heroPassiveGraph?.grid.items.Where(node => !node.IsEmpty()) ?? []];
}
