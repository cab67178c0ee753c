using VL2.ServerApi;

namespace VL2.Online;

/// <summary>What the server tells everybody about prices and levels.</summary>
public static class ServerTables
{
    /// <summary>Levels and roads of the heroes.</summary>
    public static readonly ServerTable<HeroResponseTO> heroes = new(NetworkManager.GetHeroesList);

    /// <summary>What the levels of skill cards cost.</summary>
    public static readonly ServerTable<CraftDataSkillsTO> skillsCraft = new(NetworkManager.GetCraftSkillsInfo);

    /// <summary>The trees of skills that work in all matches.</summary>
    public static readonly ServerTable<PassiveSkillsTO> passiveSkills = new(NetworkManager.GetPassiveSkillsGraph);

    public static void Fetch()
    {
        heroes.Fetch();
        skillsCraft.Fetch();
        passiveSkills.Fetch();
    }
}
