using VL2.Database;
using VL2.Gameplay.Host;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    public Battle(BattleSetup setup, BattleHost? host = null)
    {
        this.setup = setup;
        this.host = host ?? new();
        mode = setup.mode;
        mapHeader = setup.mapHeader;
        map = setup.map;
        parameters = setup.parameters.CopyForBattle();
        map.OnLoad(parameters);
        buildings = new(FindRaces(), setup.matchingResult.winMode | mapHeader.specialModType,
            type => map.points.list.Exists(point => point.startType == type));
        values.commonTimeScale = values.gameplayTimeScale = 1;
        CreateModules();
    }

    private IEnumerable<RaceInfo> FindRaces()
    {
        var ofSeats = (mapHeader.players ?? []).Select(seat => seat.race);
        var ofHeroes = setup.matchingResult.connectedPlayers.Select(player => player.user.hero)
            .Select(hero => setup.findHero(hero.clientId, hero.level)?.race);
        return ofSeats.Concat(ofHeroes).Append(mapHeader.neutralRace).OfType<RaceInfo>();
    }
}
