using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>A battle of a campaign, before, during or after it.</summary>
public sealed record CampaignBattle(CampaignMapInfo campaign, int index, AIComplexity complexity) : CampaignMatch(campaign, index, complexity)
{
    private const string HelpedKey = "Campaign.Helped.", HelpWantedKey = "Campaign.HelpWanted.";

    public CampaignBattle(Skirmish skirmish) : this(skirmish.campaign, skirmish.index, skirmish.complexity) => this.skirmish = skirmish;

    /// <summary>The battle's random seed; 0 if it isn't chosen yet.</summary>
    public long number { get; init; }

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <summary>
    /// Whether friends can still help. They help once on each map, and once against each opponent of a skirmish, unless the battle includes them
    /// anyway.
    /// </summary>
    public bool canBeHelped => isHelpOffered && memory.Get(HelpedKey + placeNumber) < timesHelped;

    /// <summary>Whether the player has asked for help. This is stored until the battle begins.</summary>
    public bool isHelpWanted
    {
        get => canBeHelped && memory.Get(HelpWantedKey + placeNumber) > 0;
        set => memory.Set(HelpWantedKey + placeNumber, value ? 1 : 0);
    }

    /// <summary>Whether the map teaches something. The player then uses the cards that it explains.</summary>
    public bool isLesson => map.tutorial && complexity == AIComplexity.Easy;

    /// <summary>The value that is stored after friends have helped.</summary>
    private long timesHelped => 1 + (skirmish?.victories ?? 0);

    /// <summary>Returns the campaign battle of a match; null for other matches.</summary>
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

    /// <summary>Whether friends help the player there.</summary>
    public bool IsHelped(BattleSetup setup) => booster != null && FindPerson(setup).sharedModifiers.Contains(booster.clientId);

    /// <param name="hero">The player's hero, unless the map has a hero of its own.</param>
    public BattleSetup Prepare(HeroInfo hero, bool isHelped = false)
    {
        Task.Run(() => RulesMark.Current); // computing it takes a moment, and the end of the battle needs it
        var chosen = number > 0 ? number : SocialUtils.player.binData.campaign.ChooseNumber();
        var setup = Prepare(DatabaseManager.instance.sharedMatches, CampaignFighter.Describe(hero), chosen, isHelped);
        OwnSeat.SeeFrom(map, setup.matchingResult);
        return setup;
    }

    /// <summary>
    /// Prepares the same battle again. Help continues until the battle is won, and the player may have asked for it in the meantime. After a won
    /// skirmish there is another opponent.
    /// </summary>
    public BattleSetup Repeat(BattleSetup setup, bool isWon)
    {
        var next = isWon && skirmish != null ? new(CampaignManager.GetSkirmish(campaign, skirmish.place)) : this;
        return next.Prepare(FindHero(setup), (IsHelped(setup) && !isWon) || next.isHelpWanted);
    }

    /// <summary>Prepares the same battle again with the help of friends.</summary>
    public BattleSetup AskForHelp(BattleSetup setup) => Prepare(FindHero(setup), isHelped: true);

    /// <summary>
    /// Stores that friends have helped in a battle that was fought to its end. If the player leaves before the end, they can ask for help again. The
    /// server has the same rule.
    /// </summary>
    public void NoteHelp()
    {
        isHelpWanted = false;
        memory.Set(HelpedKey + placeNumber, timesHelped);
    }

    internal static Matching.UserInfo FindPerson(BattleSetup setup)
        => Array.Find(setup.matchingResult.connectedPlayers, player => !player.isBot)!.user;

    private static HeroInfo FindHero(BattleSetup setup) => HeroesManager.GetInfo(FindPerson(setup).hero.clientId)!;
}
