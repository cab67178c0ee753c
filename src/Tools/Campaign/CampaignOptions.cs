using Tools.League;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using AI = VL2.Gameplay.Modules.AI;
using Network = VL2.Gameplay.Modules.Network;

namespace Tools.Campaign;

/// <summary>Which battles of the campaign are to be played, and how often.</summary>
internal sealed record CampaignOptions
{
    private const long PersonId = 1;

    public IReadOnlyList<MapHeader> maps { get; init; } = [.. DatabaseManager.GetFiltered<CampaignMapInfo>()
        .OrderBy(campaign => campaign.groupId).SelectMany(campaign => campaign.maps).Select(map => map.mapInfo!)];

    /// <summary>Battles on each map at each difficulty.</summary>
    public int matches { get; init; } = 50;

    /// <summary>Battles of each kind of newcomer on a map.</summary>
    public int plain { get; init; } = 10;

    /// <summary>Battles for each level difference in <see cref="HeroLevelImpact"/>. If this isn't 0, no other battles are played.</summary>
    public int grown { get; init; }

    /// <summary>Battles on each map at each difficulty in <see cref="DifficultySteps"/>. If this isn't 0, no other battles are played.</summary>
    public int steps { get; init; }

    /// <summary>How well the player plays in <see cref="DifficultySteps"/>: as well as computer players of this difficulty.</summary>
    public AIComplexity skill { get; init; } = AIComplexity.Normal;

    /// <summary>The levels of the player's hero and cards in <see cref="DifficultySteps"/>.</summary>
    public CampaignBotLevels levels { get; init; } = new() { heroLevel = 4 };

    public int cores { get; init; } = Environment.ProcessorCount;

    private CampaignPlayers campaignPlayers { get; } = new();

    /// <summary>Simulates players whose hero is as strong as the opponents'.</summary>
    public CampaignOutcome PlayAmongEquals(MapHeader map, AIComplexity difficulty)
    {
        var campaignMatch = Find(map, difficulty);
        return Play(campaignMatch, matches, match => campaignPlayers.CreateEqual(match, campaignMatch.growth));
    }

    /// <summary>Simulates newcomers who only know how to send units.</summary>
    public CampaignOutcome PlayPlainly(MapHeader map) => PlayAsNewcomer(map, battle => new SimpleAttacker(battle));

    /// <summary>Simulates newcomers who also build what the map's tutorial shows.</summary>
    public CampaignOutcome PlayTaught(MapHeader map) => PlayAsNewcomer(map, battle => new TutorialFollower(battle));

    /// <param name="levels">The level of the player's hero minus the level of the opponents' heroes.</param>
    public CampaignOutcome PlayGrown(MapHeader map, AIComplexity difficulty, int levels)
    {
        var campaignMatch = Find(map, difficulty);
        return Play(campaignMatch, grown, match => campaignPlayers.Create(match, campaignMatch.growth.heroLevel + levels));
    }

    /// <summary>Simulates players whose skill and levels are the same at all difficulties.</summary>
    public CampaignOutcome PlayStep(MapHeader map, AIComplexity difficulty)
    {
        var settings = DatabaseManager.GetFilteredFirst<AIComplexityInfo>(info => info.GetAlgorithm() == map.aiAlgorithm && info.complexity == skill);
        return Play(Find(map, difficulty), steps, match => campaignPlayers.CreateEqual(match, levels), settings: settings);
    }

    private static CampaignMatch Find(MapHeader map, AIComplexity difficulty)
    {
        var campaign = DatabaseManager.GetFilteredFirst<CampaignMapInfo>(campaign => campaign.FindIndex(map.mapId) >= 0)
            ?? throw new UsageException($"{map.name} isn't part of a campaign");
        return new(campaign, campaign.FindIndex(map.mapId), difficulty);
    }

    private CampaignOutcome PlayAsNewcomer(MapHeader map, Func<Battle, ModuleBase> createHand)
        => Play(Find(map, AIComplexity.Easy), plain, match => campaignPlayers.Create(match, level: 1), createHand);

    /// <param name="createHand">Creates the module that acts as the player; null to let a computer player fight.</param>
    /// <param name="settings">How this computer player fights; null for the usual settings of the battle's difficulty.</param>
    private CampaignOutcome Play(
        CampaignMatch campaignMatch, int count, Func<int, Matching.UserInfo> createPerson, Func<Battle, ModuleBase>? createHand = null,
        AIComplexityInfo? settings = null)
    {
        var (victories, ticks, lost, records) = (0, 0L, 0L, DatabaseManager.instance.sharedMatches);
        Parallel.For(0, count, new() { MaxDegreeOfParallelism = cores }, match =>
        {
            var setup = campaignMatch.Prepare(records, createPerson(match) with { id = PersonId }, LeagueOptions.GetSeed(match), isHelped: false);
            var person = Array.Find(setup.matchingResult.connectedPlayers, seat => seat.user.id == PersonId)!;
            (person.isBot, person.botConfigId) = (createHand == null, (int)(settings?.id ?? 0));
            var battle = Fight(setup, createHand);
            var player = battle.players.players.First(player => player.userInfo?.id == PersonId);
            if (player.values.winner) Interlocked.Increment(ref victories);
            Interlocked.Add(ref ticks, battle.tick);
            Interlocked.Add(ref lost, MatchRun.CountLost(player));
        });
        var length = TimeSpan.FromMilliseconds((double)ticks / count * Network.Module.ONE_TICK_TIME_MS);
        return new(victories / (double)count, length, lost / (double)count);
    }

    private static Battle Fight(BattleSetup setup, Func<Battle, ModuleBase>? createHand) => MatchRun.PlayBots(setup, (slot, battle) => slot switch
    {
        ModuleSlot.AI => new AI.Module(battle),
        ModuleSlot.Input => createHand?.Invoke(battle),
        _ => null,
    }).battle;
}

/// <param name="won">The share of battles won.</param>
/// <param name="length">The average length of a battle.</param>
/// <param name="lost">How many soldiers the player loses in a battle, on average.</param>
internal readonly record struct CampaignOutcome(double won, TimeSpan length, double lost);
