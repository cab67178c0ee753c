using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>What a land has in common with a map of the game: colours and plants, the time of year, the weather, the light and the music.</summary>
internal sealed record Country(GroundStyle style, float trees, MapEnvironmentModule.SeasonConfig season, MapAudioModule audio, RaceInfo people)
{
    public static Country Choose(Random chance)
    {
        var maps = DatabaseManager.GetFiltered<MapHeader>(map => !OwnLand.IsOwn(map) && !map.useCustomMapSize && map.neutralRace != null);
        while (true)
        {
            var like = maps[chance.Next(maps.Length)];
            // below the ground and at the sea one builds otherwise
            if (like.mapData!() is not { frontObjectSource: MapScenery { halls: [], chasms: [], sea: false, beyond: null } scenery } map) continue;
            if (scenery.style.water != Color.white) // what is called water there is none
                return new(scenery.style, scenery.trees, like.seasonConfig, map.audio, like.neutralRace!);
        }
    }
}
