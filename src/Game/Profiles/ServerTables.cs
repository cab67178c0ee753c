using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The server's tables of prices, levels and rewards.</summary>
public sealed class ServerTables : BaseManager<ServerTables>
{
    /// <summary>The levels and reward tracks of the heroes.</summary>
    public SharedServerData<HeroResponseTO> heroes { get; } = new(NetworkManager.GetHeroesList);

    /// <summary>The costs of the skill cards' levels.</summary>
    public SharedServerData<CraftDataSkillsTO> skillsCraft { get; } = new(NetworkManager.GetCraftSkillsInfo);

    /// <summary>The boosters, which are additional cards for battles in events.</summary>
    public SharedServerData<BoostersDataTO> boosters { get; } = new(NetworkManager.GetBoostersInfo);

    /// <summary>The skill trees: the player's own, and one for each hero.</summary>
    public SharedServerData<PassiveSkillsTO> passiveSkills { get; } = new(NetworkManager.GetPassiveSkillsGraph);

    /// <summary>The contents of chests.</summary>
    public SharedServerData<ChestsConfigTO> chests { get; } = new(NetworkManager.GetChestData);

    /// <summary>The rules for equipment.</summary>
    public SharedServerData<HeroInventoryTO.HeroInventoryDataTO> gear { get; } = new(NetworkManager.GetHeroInventoryData);

    /// <summary>The rules of the forge, such as prices and durations.</summary>
    public SharedServerData<ForgeTO> forge { get; } = new(NetworkManager.GetForgeData);

    /// <summary>The rating at which each league begins, and the rewards for reaching it.</summary>
    public SharedServerData<LeaderboardAwardsTO> leagues { get; } = new(NetworkManager.GetLeaderBoardAwards);

    /// <summary>The rewards of the campaigns, and the requirements to unlock each campaign.</summary>
    public SharedServerData<CampaignSeasonDataTO> campaigns { get; } = new(NetworkManager.GetCampaignSeasonData);

    /// <summary>The rewards for places in the hero leagues.</summary>
    public SharedServerData<HeroLeaguesDivisionGroupsTO> heroLeagues { get; } = new(NetworkManager.GetHeroLeaguesDivisionGroups);

    /// <summary>Requests all tables. This is called after each login, because another server can have different tables.</summary>
    public void Fetch()
    {
        heroes.Fetch(isLoaded =>
        {
            if (isLoaded) SocialUtils.player.RaiseCallback(CallbackEventType.HeroesChanged); // the panel with the next hero waits for this table
        });
        skillsCraft.Fetch();
        boosters.Fetch();
        passiveSkills.Fetch();
        chests.Fetch();
        gear.Fetch();
        forge.Fetch();
        heroLeagues.Fetch();
        leagues.Fetch();
        campaigns.Fetch(isLoaded =>
        {
            if (isLoaded) SocialUtils.player.RaiseCallback(CallbackEventType.BinDataChanged); // the button to the campaign waits for this table
        });
    }
}
