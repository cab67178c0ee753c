/*
 * Makes up both sides of the skill trees: the tables with their prices and links, and what the
 * player and the heroes have learned. The player's own tree consists of two Branch objects, early
 * for tiers 1 to 3 and late for tiers 4 to 8, and LearnOwn fills early before late. A hero's tree
 * comes from the graph in its HeroInfo, which FindNodes reads for the table and for Learn alike,
 * so the ids agree.
 */
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Gallery.Scenes;

/// <summary>The skills that a <see cref="AdvancedPlayer"/> has learned, and the tables of the skill trees, as a server would send them.</summary>
internal static class AdvancedSkillTrees
{
    /// <summary>
    /// The price of a hero skill's next level, by the level reached so far; the length is also the
    /// highest level. A whole skill takes 1 + 1 + 2 = 4 points.
    /// </summary>
    private static readonly int[] pointsOfLevels = [1, 1, 2];

    /// <summary>The skills in the first tiers of the player's tree, each with the skills that it unlocks.</summary>
    private static readonly Branch early = new(1, [20, 60, 180],
        (PassiveSkill.Bld_Village_Capacity, [PassiveSkill.Bld_Defence_Village, PassiveSkill.Chest_Gold]),
        (PassiveSkill.Skill_Speed_Energy, [PassiveSkill.Chest_Gold, PassiveSkill.Bld_Speed_Fire]),
        (PassiveSkill.Bld_Defence_Village, [PassiveSkill.Unit_Speed]),
        (PassiveSkill.Chest_Gold, [PassiveSkill.Unit_Speed, PassiveSkill.Unit_Attack]),
        (PassiveSkill.Bld_Speed_Fire, [PassiveSkill.Unit_Attack, PassiveSkill.Bld_Speed_Production]),
        (PassiveSkill.Unit_Speed, []),
        (PassiveSkill.Unit_Attack, []),
        (PassiveSkill.Bld_Speed_Production, []));

    /// <summary>The skills in the later tiers, each with the skills that it unlocks.</summary>
    private static readonly Branch late = new(4, [120, 150, 180, 210, 240],
        (PassiveSkill.Unit_Dense, [PassiveSkill.Bld_Defence_Forge, PassiveSkill.Bld_Speed_Convert]),
        (PassiveSkill.Bld_Speed_Upgrade, [PassiveSkill.Bld_Speed_Convert, PassiveSkill.Bld_Cost_Upgrade]),
        (PassiveSkill.Morale_Upgrade, [PassiveSkill.Morale_Cooldown]),
        (PassiveSkill.Bld_Defence_Forge, [PassiveSkill.Bld_Defence_Tower]),
        (PassiveSkill.Bld_Speed_Convert, [PassiveSkill.Bld_Cost_Convert]),
        (PassiveSkill.Bld_Cost_Upgrade, [PassiveSkill.Skill_Cooldown]),
        (PassiveSkill.Morale_Cooldown, [PassiveSkill.Morale_Falling]),
        (PassiveSkill.Bld_Defence_Tower, [PassiveSkill.Bld_Distance_Fire]),
        (PassiveSkill.Bld_Cost_Convert, [PassiveSkill.Skill_Max_Energy]),
        (PassiveSkill.Skill_Cooldown, [PassiveSkill.Skill_Max_Energy, PassiveSkill.Morale_Tower_Unit]),
        (PassiveSkill.Morale_Falling, [PassiveSkill.Morale_Tower_Unit, PassiveSkill.Morale_Decrease_Unit]),
        (PassiveSkill.Bld_Distance_Fire, []),
        (PassiveSkill.Skill_Max_Energy, []),
        (PassiveSkill.Morale_Tower_Unit, []),
        (PassiveSkill.Morale_Decrease_Unit, []));

    public static PassiveSkillsTO Describe() => new()
    {
        generalSkillTree = new()
        {
            skills = [.. early.DescribeSkills(), .. late.DescribeSkills()],
            graphs = [.. early.DescribeParts(), .. late.DescribeParts()],
        },
        heroes = [.. HeroesManager.GetItems().Select(hero => new PassiveSkillsTO.Item { heroId = hero.clientId, skillTree = Describe(hero) })],
    };

    /// <param name="learned">The number of learned skill levels. Lower tiers are learned first.</param>
    public static PassiveTO LearnOwn(int learned)
    {
        // Early has 8 skills in 3 tiers, which is 24 levels. With 11 learned nothing is left for
        // late, and with 30 late gets 6.
        var learnedLate = int.Max(0, learned - early.size);
        // The skills have one entry for each PassiveSkill in the order of the enum, with 0 for one
        // in neither branch. Adding the two levels works because no skill is in both branches.
        return new()
        {
            skills = [.. Enum.GetValues<PassiveSkill>().Select(skill => early.GetLevel(skill, learned) + late.GetLevel(skill, learnedLate))],
            awardsAcquired = [.. early.TakeRewards(learned), .. late.TakeRewards(learnedLate)],
        };
    }

    /// <summary>Learns skills of the hero's tree, as long as at least <paramref name="pointsLeft"/> skill points remain.</summary>
    public static PassiveTreeSkills Learn(HeroInfo hero, int level, int pointsLeft)
    {
        var nodes = FindNodes(hero);
        var levels = nodes.ToDictionary(node => node.tag, _ => 0);
        // Equals the skillPoints that AdvancedPlayer describes for the levels below this one: 1
        // each up to level 9, and 2 each from level 10. Level 13 gives 12 + 3 = 15. Change both
        // together.
        var points = level - 1 + int.Max(0, level - 10);
        // Skills at level 2 sort last, so a third level, which costs 2, is bought only when no
        // cheaper one is open. The loop ends when nothing is open or the purchase would leave
        // fewer than pointsLeft: a hero of level 3 has 2 points, so with 3 to be left it learns
        // nothing. Tags must be above 0, as any other ends the loop.
        while (nodes.Where(IsOpen).OrderBy(node => levels[node.tag] == 2).FirstOrDefault() is { tag: > 0 } next
            && points - pointsOfLevels[levels[next.tag]] >= pointsLeft)
            points -= pointsOfLevels[levels[next.tag]++];
        return new()
        {
            skillPoints = points,
            items = [.. levels.Where(skill => skill.Value > 0)
                .Select(skill => new PassiveTreeSkills.Item { skillId = skill.Key, level = skill.Value })],
        };

        // A skill opens once each skill that points to it has at least one level, so one that
        // nothing points to is open from the start.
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
            tier = 1,
            nodes = [.. FindNodes(hero)
                .Select(node => new PassiveSkillTO.Node { sl = $"{node.tag}", toSLs = [.. (node.connections ?? []).Select(tag => $"{tag}")] })],
        }],
    };

    /// <summary>
    /// A hero without a graph has an empty tree, and Learn then leaves the points unspent.
    /// </summary>
    private static HeroPassiveGraph.Grid.Item[] FindNodes(HeroInfo hero)
        => [.. hero.heroPassiveGraph?.grid.items.Where(node => !node.IsEmpty()) ?? []];

    /// <summary>Several tiers of the player's tree. Each tier contains the next level of the same skills.</summary>
    /// <param name="firstPart">The number of the first of these tiers, counted from 1.</param>
    /// <param name="runes">The price of a skill in each tier.</param>
    private sealed class Branch(int firstPart, int[] runes, params (PassiveSkill skill, PassiveSkill[] next)[] nodes)
    {
        /// <summary>The total number of skill levels in these tiers.</summary>
        public int size => nodes.Length * runes.Length;

        public IEnumerable<PassiveSkillTO.Skill> DescribeSkills() => nodes.Select(node =>
            new PassiveSkillTO.Skill { id = (int)node.skill, ups = [.. runes.Select(price => new PassiveSkillTO.Up { runes = price })] });

        /// <summary>
        /// Skills and links repeat in each tier, with the level in the label to keep them apart.
        /// Chests go 12, 13, 14 and then stay at 14. Only tier 2 has the border, since firstPart +
        /// level is 3 there and at least 5 in late. The avatars are 130 and 132 in early, and 133
        /// to 137 in late.
        /// </summary>
        public IEnumerable<PassiveSkillTO.Graph> DescribeParts() => Enumerable.Range(1, runes.Length).Select(level => new PassiveSkillTO.Graph
        {
            tier = firstPart + level - 1,
            rewards =
            [
                GiftKinds.Make(GiftType.Chest, 11 + int.Min(level, 3), 1),
                firstPart + level == 3 ? GiftKinds.Make(GiftType.Border, 14, 1) : GiftKinds.Make(GiftType.Avatar, 128 + firstPart + level, 1),
            ],
            nodes = [.. nodes.Select(node =>
                new PassiveSkillTO.Node { sl = $"{(int)node.skill}:{level}", toSLs = [.. node.next.Select(next => $"{(int)next}:{level}")] })],
        });

        /// <summary>
        /// Levels are dealt out in rounds over the skills in their order, so one tier fills before
        /// the next begins. With 11 learned among 8 skills, the first three get level 2 and the
        /// other five level 1: place 2 has (11 + 5) / 8 = 2, and place 3 has (11 + 4) / 8 = 1. The
        /// number of tiers is the cap, and a skill outside of the branch has 0.
        /// </summary>
        public int GetLevel(PassiveSkill skill, int learned) => Array.FindIndex(nodes, node => node.skill == skill) is >= 0 and var place
            ? int.Min(runes.Length, (learned + nodes.Length - 1 - place) / nodes.Length) : 0;

        /// <summary>
        /// A tier counts as rewarded, 1, as soon as its last level is learned: 11 learned with 8
        /// skills per tier gives 1, 0, 0.
        /// </summary>
        public IEnumerable<int> TakeRewards(int learned)
            => Enumerable.Range(1, runes.Length).Select(level => learned >= level * nodes.Length ? 1 : 0);
    }
}
