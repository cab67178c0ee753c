using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>A battle of a campaign, and whether friends help the player in it.</summary>
public sealed record CampaignBattle(CampaignMapInfo campaign, int index, AIComplexity complexity) : CampaignMatch(campaign, index, complexity)
{
    private const string HelpedKey = "Campaign.Helped.", HelpWantedKey = "Campaign.HelpWanted.";

    public CampaignBattle(CampaignSkirmish skirmish) : this(skirmish.campaign, skirmish.index, skirmish.complexity) => this.skirmish = skirmish;

    /// <summary>The battle's random seed. If it is 0, a seed is chosen when the battle is prepared.</summary>
    public long number { get; init; }

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <summary>Whether the player can still ask friends for help in this battle.</summary>
    public bool canRequestHelp => isHelpOffered && memory.Get(HelpedKey + placeNumber) < timesHelped;

    /// <summary>Whether the player wants friends to help in this battle.</summary>
    public bool isHelpWanted
    {
        get => canRequestHelp && memory.Get(HelpWantedKey + placeNumber) > 0;
        set => memory.Set(HelpWantedKey + placeNumber, value ? 1 : 0);
    }

    /// <summary>Whether the battle is a tutorial.</summary>
    public bool isLesson => map.tutorial && complexity == AIComplexity.Easy;

    /// <summary>
    /// The value that is stored after friends have helped. It grows with each won skirmish, so that the player can then ask for help again.
    /// </summary>
    private long timesHelped => 1 + (skirmish?.victories ?? 0);

    /// <summary>Returns the campaign battle that is fought in a match; null for matches outside the campaign.</summary>
    public static CampaignBattle? Find(BattleSetup setup)
    {
        if (!setup.isCampaign) return null;
        if (setup.matchingParameters is { skirmish: > 0 } parameters)
            return CampaignManager.FindSkirmish(parameters.skirmish, parameters.skirmishVictories) is { } skirmish ? new(skirmish) : null;
        return Find(setup.mapHeader.mapId, setup.matchingParameters.aiComplexity);
    }

    /// <summary>The battle on a map; null if no campaign has this map.</summary>
    public static CampaignBattle? Find(int mapId, AIComplexity complexity)
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(campaign => campaign.FindIndex(mapId) >= 0);
        return campaign == null ? null : new(campaign, campaign.FindIndex(mapId), complexity);
    }

    /// <summary>Whether friends help the player in this match.</summary>
    public bool IsHelped(BattleSetup setup) => booster != null && FindLocalPlayer(setup).sharedModifiers.Contains(booster.clientId);

    /// <param name="hero">The player's hero.</param>
    public BattleSetup Prepare(HeroInfo hero, bool isHelped = false)
    {
        Task.Run(() => RulesHash.Current); // computed in advance, because it takes a moment and the report of the battle needs it
        var chosen = number > 0 ? number : SocialUtils.player.binData.campaign.ChooseSeed();
        var setup = Prepare(DatabaseManager.instance.sharedMatches, CampaignPlayer.Describe(hero), chosen, isHelped);
        LocalPlayerSeat.SetPerspective(map, setup.matchingResult);
        return setup;
    }

    /// <summary>
    /// Prepares the battle again, or the next skirmish if a skirmish was won. If the player hasn't won, friends who have helped also help again.
    /// </summary>
    public BattleSetup Repeat(BattleSetup setup, bool isWon)
    {
        var next = isWon && skirmish != null ? new(CampaignManager.GetSkirmish(campaign, skirmish.place)) : this;
        return next.Prepare(FindHero(setup), (IsHelped(setup) && !isWon) || next.isHelpWanted);
    }

    /// <summary>Prepares the same battle again with the help of friends.</summary>
    public BattleSetup PrepareWithHelp(BattleSetup setup) => Prepare(FindHero(setup), isHelped: true);

    /// <summary>
    /// Called after a battle that was fought to its end with the help of friends. If the player leaves earlier, they can ask for help again.
    /// </summary>
    public void MarkHelpUsed()
    {
        isHelpWanted = false;
        memory.Set(HelpedKey + placeNumber, timesHelped);
    }

    internal static Matching.UserInfo FindLocalPlayer(BattleSetup setup)
        => Array.Find(setup.matchingResult.connectedPlayers, player => !player.isBot)!.user;

    private static HeroInfo FindHero(BattleSetup setup) => HeroesManager.GetInfo(FindLocalPlayer(setup).hero.clientId)!;
}
