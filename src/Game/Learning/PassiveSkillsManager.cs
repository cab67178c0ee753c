using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>Builds the skill trees from the server's data. Skills unknown to this version of the game are left out.</summary>
public static class PassiveSkillsManager
{
    private static Func<int, PassiveSkillGraph> getOfHero = BuildOfHero;
    private static PassiveSkillTier[] own = [];
    private static PassiveSkillsTO? known;

    private static PassiveSkillsTO data => ServerTables.instance.passiveSkills.data;

    /// <summary>All skills of the player's own tree, in the order in which the server lists them.</summary>
    public static IReadOnlyList<PassiveSkillInfo> GetItems()
        => [.. (data.generalSkillTree?.skills ?? []).Select(skill => GetInfo((PassiveSkill)skill.id)).OfType<PassiveSkillInfo>()];

    public static PassiveSkillInfo? GetInfo(PassiveSkill skill)
        => DatabaseManager.GetFiltered<PassiveSkillInfo>(info => info.skill == skill).FirstOrDefault();

    /// <summary>Returns the number of levels that a skill has in the player's own tree.</summary>
    public static int CountLevels(PassiveSkill skill) => FindPrices(data.generalSkillTree, (int)skill).Length;

    /// <summary>Returns the tiers of the player's own tree.</summary>
    public static PassiveSkillTier[] GetGraph()
    {
        ForgetOld();
        return own;
    }

    /// <summary>Returns a hero's tree. The positions of the skills come from the hero's record.</summary>
    public static PassiveSkillGraph GetGraph(int heroId)
    {
        ForgetOld();
        return getOfHero(heroId);
    }

    /// <summary>
    /// Builds the trees again when the server has sent new data. Otherwise they can be reused, because the skills always read the player's current
    /// progress.
    /// </summary>
    private static void ForgetOld()
    {
        if (known == data) return;
        known = data;
        getOfHero = MemorizeTool.Create<int, PassiveSkillGraph>(BuildOfHero);
        own = BuildOwn();
    }

    private static PassiveSkillTier[] BuildOwn()
    {
        var tiers = new List<PassiveSkillTier>();
        foreach (var graph in data.generalSkillTree?.graphs ?? [])
        {
            var before = tiers.LastOrDefault();
            var nodes = BuildNodes(graph,
                text => text.Split(':') is [var skill, var level] ? FindOwn(before, int.Parse(skill), int.Parse(level)) : null);
            if (nodes.Length == 0) continue;
            tiers.Add(new(graph.tier, before, nodes, graph.rewards));
            Place(tiers[^1]);
        }
        return [.. tiers];
    }

    private static void Place(PassiveSkillTier tier)
    {
        var own = DatabaseManager.GetFilteredFirst<CustomPassiveGraph>(graph => graph.tier == tier.number);
        if (own?.HasAll(tier.nodes) == true) tier.Place(own.size, node => own.FindPlace(node)!.Value);
        else tier.PlaceByLinks();
    }

    private static PassiveSkillGraph BuildOfHero(int heroId)
    {
        var tree = Array.Find(data.heroes ?? [], hero => hero.heroId == heroId)?.skillTree;
        var grid = HeroesManager.GetInfo(heroId)?.heroPassiveGraph?.grid ?? new();
        var graph = new PassiveSkillGraph(BuildNodes(tree?.graphs?.FirstOrDefault(), text => FindOfHero(heroId, int.Parse(text), tree!)));
        graph.Place(new(grid.width, grid.height), node =>
        {
            var cell = Array.FindIndex(grid.items, item => item.tag == ((HeroPassiveInfo)node.info).clientId);
            return new(cell % grid.width, cell / grid.width);
        });
        return graph;
    }

    private static PassiveSkillNodeUpgrade? FindOwn(PassiveSkillTier? before, int skill, int level)
    {
        var prices = FindPrices(data.generalSkillTree, skill);
        return GetInfo((PassiveSkill)skill) is { } info && prices.ElementAtOrDefault(level - 1) is { } price
            ? new(before, info, level, prices.Length, price) : null;
    }

    private static HeroPassiveNode? FindOfHero(int heroId, int skill, PassiveSkillTO tree)
        => DatabaseManager.GetFiltered<HeroPassiveInfo>(info => info.clientId == skill).FirstOrDefault() is { } info
        && FindPrices(tree, skill) is [_, ..] and var prices
            ? new(heroId, info, prices) : null;

    private static PassiveSkillTO.Up[] FindPrices(PassiveSkillTO? tree, int skill)
        => Array.Find(tree?.skills ?? [], one => one.id == skill)?.ups ?? [];

    /// <summary>Creates the skills of a tree and their links.</summary>
    /// <param name="find">Creates the node of a skill from its name in the server's data; null if the name is unknown.</param>
    private static PassiveSkillNode[] BuildNodes(PassiveSkillTO.Graph? graph, Func<string, PassiveSkillNode?> find)
    {
        var unique = (graph?.nodes ?? []).Where(node => node.sl != null).DistinctBy(node => node.sl).ToArray();
        var nodes = new Dictionary<string, PassiveSkillNode>();
        foreach (var node in unique)
            if (find(node.sl!) is { } known) nodes.Add(node.sl!, known);
        foreach (var from in unique)
            foreach (var to in from.toSLs ?? [])
                if (nodes.TryGetValue(from.sl!, out var node) && nodes.TryGetValue(to, out var next)) node.LinkTo(next);
        return [.. nodes.Values];
    }
}
