using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>The look and the music of a generated map, taken from an existing map.</summary>
/// <param name="things">The decorations of the map from which the look was taken.</param>
internal sealed record GeneratedMapTheme(GroundStyle style, float trees, MapEnvironmentModule.SeasonConfig season, MapAudioModule audio,
    RaceInfo people,
    MapScenery.Thing[] things)
{
    /// <summary>Decorations that fit anywhere.</summary>
    private static readonly PictureId[] plain =
    [
        "nature/haystack", "nature/well", "nature/windmill", "nature/scarecrow", "nature/pumpkins",
        "nature/standing-stone", "nature/ruin", "nature/cairn", "nature/campfire", "nature/beehives",
        "nature/market-stall", "nature/snowman", "nature/mushrooms", "nature/gravestones", "nature/bones",
    ];

    /// <summary>The lantern that is placed beside buildings; null if this country has none.</summary>
    public MapScenery.Thing? lantern => things.Where(thing => thing.picture == Lanterns.picture).Cast<MapScenery.Thing?>().FirstOrDefault();

    /// <summary>The decorations of this country that fit anywhere, one of each type; a standing stone if there are none.</summary>
    public MapScenery.Thing[] keepsakes => [.. things.Where(thing => plain.Contains(thing.picture)).DistinctBy(thing => thing.picture)
        .Select(thing => thing with { scale = MathF.Min(thing.scale, 1) })
        .DefaultIfEmpty(new() { picture = "nature/standing-stone", scale = 0.9f })];

    public static GeneratedMapTheme Choose(Random random)
    {
        var maps = DatabaseManager.GetFiltered<MapHeader>(map => !EditorLauncher.IsOwn(map) && !map.useCustomMapSize && map.neutralRace != null);
        while (true)
        {
            var like = maps[random.Next(maps.Length)];
            // skips maps with caves, chasms or the sea, which the generator can't draw
            if (like.mapData!() is not { frontObjectSource: MapScenery { halls: [], chasms: [], sea: false, beyond: null } scenery } map) continue;
            if (scenery.style.water != Color.white) // white water is only for a lake that looks like the moon
                return new(scenery.style, scenery.trees, like.seasonConfig, map.audio, like.neutralRace!, scenery.things);
        }
    }
}
