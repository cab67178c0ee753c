/*
 * Turns both sorts of skill trees into one format: a list of skills with the prices of their
 * upgrades, and graphs whose nodes refer to each other by name. The account's tree has a graph for
 * each part, a hero's tree just one. Links are plain text, so a node and the links to it must form
 * the name in the same way.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.PassiveSkillTO;

namespace Server.Endpoints;

/// <summary>The skill trees: one for the account, and one for each hero.</summary>
public static class TreeTable
{
    public static PassiveSkillsTO Get(GameServer server) => new()
    {
        generalSkillTree = Of(server.economy.accountTree),
        heroes = [.. server.economy.heroes.all.Select(hero =>
            new PassiveSkillsTO.Item { heroId = hero.clientId, skillTree = Of(server.rulebook.GetTree(hero.clientId)) })],
    };

    /// <summary>
    /// Prices belong to the branch, so all its skills get the same list of upgrades. Links stay
    /// inside a part, since the next skills are named with the same tier.
    /// </summary>
    private static PassiveSkillTO Of(AccountSkillTree tree) => new()
    {
        skills =
        [
            .. from branch in tree.branches
               from skill in branch.skills
               select new Skill { id = (int)skill.name, ups = [.. branch.tiers.Select(tier => new Up { runes = tier.runes, gold = tier.gold })] },
        ],
        graphs = [.. tree.parts.Select((skillTier, index) => new Graph
        {
            tier = index + 1,
            rewards = Cargoes.Of(skillTier.tier.reward),
            nodes = [.. skillTier.skills.Select(skill
                => new Node { sl = GetName(skill, skillTier), toSLs = [.. skillTier.GetNext(skill).Select(next => GetName(next, skillTier))] })],
        })],
    };

    /// <summary>
    /// Upgrades cost skill points here, and each skill has its own prices.
    /// </summary>
    private static PassiveSkillTO Of(HeroTree tree) => new()
    {
        skills = [.. tree.skills.Select(skill =>
            new Skill { id = skill.id, ups = [.. skill.prices.Select(price => new Up { skillPoints = price })] })],
        graphs = [new()
        {
            // One graph holds the whole tree, so the bare id is enough as a name.
            tier = 1, nodes = [.. tree.skills.Select(skill => new Node { sl = $"{skill.id}", toSLs = [.. skill.leadsTo.Select(next => $"{next}")] })],
        }],
    };

    /// <summary>
    /// The level keeps nodes of the same skill apart between parts: skill 5 at level 2 is 5:2.
    /// </summary>
    private static string GetName(AccountSkillTree.Skill skill, AccountSkillTree.SkillTier skillTier) => $"{(int)skill.name}:{skillTier.level}";
}
