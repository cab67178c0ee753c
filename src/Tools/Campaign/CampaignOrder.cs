using Tools.League;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Host;
using VL2.Heroes;
using VL2.Managers;
using AI = VL2.Gameplay.Modules.AI;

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
    public double PlayAmongEquals(MapHeader map, AIComplexity difficulty) => Play(map, difficulty, matches, isPlain: false);

    public double PlayPlainly(MapHeader map) => Play(map, AIComplexity.Easy, plain, isPlain: true);

    /// <returns>The part that was won.</returns>
    private double Play(MapHeader map, AIComplexity difficulty, int count, bool isPlain)
    {
        var victories = 0;
        Parallel.For(0, count, new() { MaxDegreeOfParallelism = cores }, match =>
        {
            if (IsWon(map, difficulty, match, isPlain)) Interlocked.Increment(ref victories);
        });
        return victories / (double)count;
    }

    private static bool IsWon(MapHeader map, AIComplexity difficulty, int match, bool isPlain)
    {
        var script = MatchRun.Prepare(map) with { isCampaign = true };
        script.matchingParameters.aiComplexity = difficulty;
        script.matchingResult.roomId = LeagueOrder.GetSeed(match);
        var heroes = HeroesManager.GetItems();
        var person = script.matchingResult.connectedPlayers[0];
        person.user.hero = new() { clientId = heroes[match % heroes.Count].clientId };
        person.isBot = !isPlain;
        var battle = MatchRun.PlayBots(script, (slot, battle) => slot switch
        {
            ModuleSlot.AI => new AI.Module(battle),
            ModuleSlot.Input when isPlain => new PlainPlayer(battle),
            _ => null,
        }).battle;
        return battle.players.players[0].values.winner;
    }
}
