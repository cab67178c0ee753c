using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.PassiveSkillTO;

namespace Server.Endpoints;

/// <summary>What there is to learn: in the player's own tree, which helps all heroes, and in the tree of each hero.</summary>
public static class TreeTable
{
    public static PassiveSkillsTO Get(GameServer server) => new()
    {
        generalSkillTree = Of(server.economy, server.economy.accountTree),
        heroes = [.. server.economy.heroes.all.Select(hero =>
            new PassiveSkillsTO.Item { heroId = hero.clientId, skillTree = Of(server.GetTree(hero.clientId)) })],
    };

    private static PassiveSkillTO Of(EconomyData economy, AccountTree tree) => new()
    {
        skills = [.. tree.skills.Select(skill =>
            new Skill { id = (int)skill.name, ups = [.. tree.tiers.Select(tier => new Up { runes = tier.runes })] })],
        graphs = [.. tree.tiers.Index().Select(tier => new Graph
        {
            tier = tier.Index + 1,
            reward = Cargoes.Of(economy, tier.Item.reward)[0],
            nodes = [.. tree.skills.Select(skill =>
                new Node { sl = GetName(skill, tier.Index), toSLs = [.. tree.GetNext(skill).Select(next => GetName(next, tier.Index))] })],
        })],
    };

    private static PassiveSkillTO Of(HeroTree tree) => new()
    {
        skills = [.. tree.skills.Select(skill =>
            new Skill { id = skill.id, ups = [.. skill.prices.Select(price => new Up { skillPoints = price })] })],
        graphs = [new()
        {
            tier = 1, nodes = [.. tree.skills.Select(skill => new Node { sl = $"{skill.id}", toSLs = [.. skill.leadsTo.Select(next => $"{next}")] })],
        }],
    };

    /// <param name="tier">From 0. Each sells one level of all skills.</param>
    private static string GetName(AccountTree.Skill skill, int tier) => $"{(int)skill.name}:{tier + 1}";
}
