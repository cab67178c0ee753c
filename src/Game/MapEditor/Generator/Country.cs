using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>What a land has in common with a map of the game: colours and plants, the time of year, the weather, the light and the music.</summary>
/// <param name="things">What people there have put on the land.</param>
internal sealed record Country(GroundStyle style, float trees, MapEnvironmentModule.SeasonConfig season, MapAudioModule audio, RaceInfo people,
    MapScenery.Thing[] things)
{
    /// <summary>Things that can stand alone anywhere, and tell no story.</summary>
    private static readonly PictureId[] plain =
    [
        "nature/haystack", "nature/well", "nature/windmill", "nature/scarecrow", "nature/pumpkins",
        "nature/standing-stone", "nature/ruin", "nature/cairn", "nature/campfire", "nature/beehives",
        "nature/market-stall", "nature/snowman", "nature/mushrooms", "nature/gravestones", "nature/bones",
    ];

    /// <summary>The lantern that people there put up beside their houses; null where they have none.</summary>
    public MapScenery.Thing? lantern => things.Where(thing => thing.picture == Lanterns.picture).Cast<MapScenery.Thing?>().FirstOrDefault();

    /// <summary>Things that can stand alone, one of each kind, as people have put them up there. Stones lie everywhere.</summary>
    public MapScenery.Thing[] keepsakes => [.. things.Where(thing => plain.Contains(thing.picture)).DistinctBy(thing => thing.picture)
        .Select(thing => thing with { scale = MathF.Min(thing.scale, 1) })
        .DefaultIfEmpty(new() { picture = "nature/standing-stone", scale = 0.9f })];

    public static Country Choose(Random chance)
    {
        var maps = DatabaseManager.GetFiltered<MapHeader>(map => !OwnLand.IsOwn(map) && !map.useCustomMapSize && map.neutralRace != null);
        while (true)
        {
            var like = maps[chance.Next(maps.Length)];
            // below the ground and at the sea one builds otherwise
            if (like.mapData!() is not { frontObjectSource: MapScenery { halls: [], chasms: [], sea: false, beyond: null } scenery } map) continue;
            if (scenery.style.water != Color.white) // what is called water there is none
                return new(scenery.style, scenery.trees, like.seasonConfig, map.audio, like.neutralRace!, scenery.things);
        }
    }
}
