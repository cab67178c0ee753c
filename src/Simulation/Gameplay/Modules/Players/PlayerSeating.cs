using KX.Engine;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.Map;
using VL2.Managers;

namespace VL2.Gameplay.Modules;

/// <summary>Creates the players and assigns them to the seats of the map by colour.</summary>
internal sealed class PlayerSeating(Battle battle)
{
    private readonly HeroLoadout loadout = new(battle.setup);

    public RaceInfo neutralRace => battle.mapHeader.neutralRace
        ?? throw new InvalidOperationException($"Map {battle.mapHeader.mapId} has no race for the neutral side");

    /// <summary>Creates the player at a seat. If the seat is free, nobody controls the player.</summary>
    public Player CreatePlayer(PlayerData seat, int index)
    {
        var info = seat.player ?? throw new InvalidOperationException($"Seat {index} of map {battle.mapHeader.mapId} has no colour");
        var connection = Array.Find(battle.setup.matchingResult.connectedPlayers, player => player.info.color == info.color);
        if (connection == null) Log.Error($"Player was not found with color: {info.color}");
        var hero = connection == null ? null : loadout.FindHero(seat, connection.user.hero);
        var team = battle.parameters.common.mode == Mode.FFA ? (Team)(index + 1) : seat.team;
        var complexity = connection is { isBot: true } ? FindComplexity(seat, connection.botConfigId) : null;
        return new(battle, index, info, seat.race ?? hero?.race ?? neutralRace, team, connection, hero, complexity);
    }

    public Player CreateNeutral(int index) => new(battle, index, battle.setup.neutralPlayer, neutralRace);

    public Player CreateSpectator(int index)
    {
        var info = DataAsset.Instantiate(battle.setup.neutralPlayer);
        info.isNeutral = false;
        return new(battle, index, info, neutralRace);
    }

    /// <summary>
    /// The settings of a computer player: those chosen before the match, otherwise those of the seat on the map, otherwise the default for the
    /// difficulty.
    /// </summary>
    private AIComplexityInfo? FindComplexity(PlayerData seat, int botConfigId)
    {
        if (botConfigId != 0 && battle.setup.aiComplexities.FirstOrDefault(info => info.id == botConfigId) is { } agreed) return agreed;
        var complexity = FindHelp() ?? battle.setup.matchingParameters.aiComplexity;
        var own = seat.GetComplexityInfo(complexity, battle.random);
        if (own.aiComplexity != AIComplexity.Any) complexity = own.aiComplexity;
        var usual = battle.setup.aiComplexities.Where(info => info.GetAlgorithm() == battle.mapHeader.aiAlgorithm).ToList();
        return own.aiComplexityInfo ?? usual.Find(info => info.complexity == complexity) ?? usual.FirstOrDefault();
    }

    /// <summary>The difficulty set by friends who help in the campaign, or null.</summary>
    private AIComplexity? FindHelp()
    {
        if (!battle.setup.isCampaign) return null;
        var brought = battle.setup.matchingResult.connectedPlayers.SelectMany(player => player.user.sharedModifiers).Select(battle.setup.findRules);
        var help = brought.SelectMany(record => record?.rules ?? []).OfType<AICampaignComplexity>();
        return help.FirstOrDefault(rule => rule.complexity != AIComplexity.Any)?.complexity;
    }
}
