using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What the server tells everybody about prices and levels.</summary>
public sealed class ServerTables : BaseManager<ServerTables>
{
    /// <summary>The levels and roads of the heroes.</summary>
    public ServerTable<HeroResponseTO> heroes { get; } = new(NetworkManager.GetHeroesList);

    /// <summary>What the levels of skill cards cost.</summary>
    public ServerTable<CraftDataSkillsTO> skillsCraft { get; } = new(NetworkManager.GetCraftSkillsInfo);

    /// <summary>Cards that events can bring for one battle.</summary>
    public ServerTable<BoostersDataTO> boosters { get; } = new(NetworkManager.GetBoostersInfo);

    /// <summary>The trees of skills that work in all matches.</summary>
    public ServerTable<PassiveSkillsTO> passiveSkills { get; } = new(NetworkManager.GetPassiveSkillsGraph);

    /// <summary>What chests can hold.</summary>
    public ServerTable<ChestsConfigTO> chests { get; } = new(NetworkManager.GetChestData);

    /// <summary>By which rules heroes wear gear.</summary>
    public ServerTable<HeroInventoryTO.HeroInventoryDataTO> gear { get; } = new(NetworkManager.GetHeroInventoryData);

    /// <summary>What the forge can make, and what that takes.</summary>
    public ServerTable<ForgeTO> forge { get; } = new(NetworkManager.GetForgeData);

    /// <summary>Where the leagues begin, and what they bring.</summary>
    public ServerTable<LeaderboardAwardsTO> leagues { get; } = new(NetworkManager.GetLeaderBoardAwards);

    /// <summary>The chests of the campaigns, and what opens them.</summary>
    public ServerTable<CampaignSeasonDataTO> campaigns { get; } = new(NetworkManager.GetCampaignSeasonData);

    /// <summary>What places bring in the leagues of heroes.</summary>
    public ServerTable<HeroLeaguesDivisionGroupsTO> heroLeagues { get; } = new(NetworkManager.GetHeroLeaguesDivisionGroups);

    /// <summary>Fetches all tables. It is called whenever a server has been reached, since another one can have other tables.</summary>
    public void Fetch()
    {
        heroes.Fetch(hasCome =>
        {
            if (hasCome) SocialUtils.player.RaiseCallback(CallbackEventType.HeroesChanged); // who joins next is known only now
        });
        skillsCraft.Fetch();
        boosters.Fetch();
        passiveSkills.Fetch();
        chests.Fetch();
        gear.Fetch();
        forge.Fetch();
        heroLeagues.Fetch();
        leagues.Fetch();
        campaigns.Fetch(hasCome =>
        {
            if (hasCome) SocialUtils.player.RaiseCallback(CallbackEventType.BinDataChanged); // which map comes next can depend on what is open
        });
    }
}
