using Tools.League;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers;
using VL2.Profiles;
using AI = VL2.Gameplay.Modules.AI;
using Network = VL2.Gameplay.Modules.Network;

namespace Tools.Campaign;

/// <summary>Which battles of the campaign are to be played, and how often.</summary>
internal sealed record CampaignOrder
{
    public IReadOnlyList<MapHeader> maps { get; init; } = [.. DatabaseManager.GetFiltered<CampaignMapInfo>()
        .OrderBy(campaign => campaign.groupId).SelectMany(campaign => campaign.maps).Select(map => map.mapInfo!)];

    /// <summary>Battles at each difficulty.</summary>
    public int matches { get; init; } = 50;

    /// <summary>Battles of somebody who only knows how to send.</summary>
    public int plain { get; init; } = 10;

    public int cores { get; init; } = Environment.ProcessorCount;

    /// <summary>A computer player as strong as the others sits in the place of the person.</summary>
    public CampaignOutcome PlayAmongEquals(MapHeader map, AIComplexity difficulty) => Play(map, difficulty, matches, isPlain: false);

    public CampaignOutcome PlayPlainly(MapHeader map) => Play(map, AIComplexity.Easy, plain, isPlain: true);

    private CampaignOutcome Play(MapHeader map, AIComplexity difficulty, int count, bool isPlain)
    {
        var (victories, ticks) = (0, 0L);
        Parallel.For(0, count, new() { MaxDegreeOfParallelism = cores }, match =>
        {
            var battle = Fight(map, difficulty, match, isPlain);
            if (battle.players.players[0].values.winner) Interlocked.Increment(ref victories);
            Interlocked.Add(ref ticks, battle.tick);
        });
        return new(victories / (double)count, TimeSpan.FromMilliseconds((double)ticks / count * Network.Module.ONE_TICK_TIME_MS));
    }

    private static Battle Fight(MapHeader map, AIComplexity difficulty, int match, bool isPlain)
    {
        var script = MatchRun.Prepare(map) with { isCampaign = true };
        script.matchingParameters.aiComplexity = difficulty;
        script.matchingResult.roomId = LeagueOrder.GetSeed(match);
        var heroes = HeroesManager.GetItems();
        var person = script.matchingResult.connectedPlayers[0];
        person.user.hero = new() { clientId = heroes[match % heroes.Count].clientId };
        person.isBot = !isPlain;
        return MatchRun.PlayBots(script, (slot, battle) => slot switch
        {
            ModuleSlot.AI => new AI.Module(battle),
            ModuleSlot.Input when isPlain => new PlainPlayer(battle),
            _ => null,
        }).battle;
    }
}

/// <param name="won">The part of the battles that was won.</param>
/// <param name="length">How long one took on average.</param>
internal readonly record struct CampaignOutcome(double won, TimeSpan length);
