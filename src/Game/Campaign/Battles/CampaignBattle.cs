using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>A battle of a campaign that the player can fight, fights or has fought.</summary>
public sealed record CampaignBattle(CampaignMapInfo campaign, int index, AIComplexity complexity) : CampaignMatch(campaign, index, complexity)
{
    private const string HelpedKey = "Campaign.Helped.", HelpWantedKey = "Campaign.HelpWanted.";

    public CampaignBattle(Skirmish skirmish) : this(skirmish.campaign, skirmish.index, skirmish.complexity) => this.skirmish = skirmish;

    /// <summary>The number from which its chance follows, if that is drawn already; 0 for a new one.</summary>
    public long number { get; init; }

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    /// <summary>
    /// Whether friends can still come. They come once to each map, and once against each of those who make trouble, if they don't stand there from
    /// the beginning.
    /// </summary>
    public bool canBeHelped => isHelpOffered && memory.Get(HelpedKey + placeNumber) < timesHelped;

    /// <summary>Whether the player has asked friends along. They wait until a battle begins there.</summary>
    public bool isHelpWanted
    {
        get => canBeHelped && memory.Get(HelpWantedKey + placeNumber) > 0;
        set => memory.Set(HelpWantedKey + placeNumber, value ? 1 : 0);
    }

    /// <summary>Whether the map says what to do. There the player has what it teaches.</summary>
    public bool isLesson => map.tutorial && complexity == AIComplexity.Easy;

    /// <summary>The number that is remembered once friends have come.</summary>
    private long timesHelped => 1 + (skirmish?.victories ?? 0);

    /// <summary>Finds the battle of a campaign that a match is about; null for matches that belong to no campaign.</summary>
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

    /// <param name="hero">Who leads the player, unless the map has somebody else for that.</param>
    public BattleSetup Prepare(HeroInfo hero, bool isHelped = false)
    {
        Task.Run(() => RulesMark.Current); // to count it takes a moment, and the end of the battle needs it
        var chosen = number > 0 ? number : SocialUtils.player.binData.campaign.ChooseNumber();
        var setup = Prepare(DatabaseManager.instance.sharedMatches, CampaignFighter.Describe(hero), chosen, isHelped);
        OwnSeat.SeeFrom(map, setup.matchingResult);
        return setup;
    }

    /// <summary>
    /// Prepares the same battle once more. Friends who have come stay until it is won, and the player can have asked them meanwhile. A troublemaker
    /// who was beaten sends somebody else.
    /// </summary>
    public BattleSetup Repeat(BattleSetup setup, bool isWon)
    {
        var next = isWon && skirmish != null ? new(CampaignManager.GetSkirmish(campaign, skirmish.place)) : this;
        return next.Prepare(FindHero(setup), (IsHelped(setup) && !isWon) || next.isHelpWanted);
    }

    /// <summary>Prepares the same battle once more, this time with friends.</summary>
    public BattleSetup AskForHelp(BattleSetup setup) => Prepare(FindHero(setup), isHelped: true);

    /// <summary>
    /// Notes that the battle was fought to its end with friends in it. A player who leaves before can ask them again. The server sees it so, too.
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
