using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>Generates random symmetric maps. This takes a while, so call it on another thread.</summary>
public static class MapGenerator
{
    /// <summary>The first id of generated maps, far above those of maps made by players.</summary>
    public const int FirstNumber = 1 << 30;

    /// <summary>The greatest number of attempts to generate a valid map with enough space for its buildings.</summary>
    private const int Attempts = 100;

    /// <param name="playersCount">Two to four.</param>
    public static MapHeader Generate(int seed, int playersCount)
    {
        var random = new Random(seed);
        var symmetry = Array.Find(Symmetry.all, symmetry => symmetry.images.Length == playersCount - 1)!;
        for (var i = 1; ; i++)
        {
            try
            {
                return Read(Draw(FirstNumber + seed % FirstNumber, random, symmetry));
            }
            catch (InvalidDataException) when (i < Attempts)
            {
                // there was too little space, or the map was invalid, so another map is tried
            }
        }
    }

    private static MapHeader Draw(int number, Random random, Symmetry symmetry)
    {
        var generatedMapTheme = GeneratedMapTheme.Choose(random);
        var scenery = new MapScenery { style = generatedMapTheme.style, trees = generatedMapTheme.trees, seed = random.Next(1, 10_000) };
        var map = new MapData { frontObjectSource = scenery, audio = generatedMapTheme.audio };
        var shapes = new RandomShapes(random);
        var idea = new TerrainGenerator(shapes, symmetry, scenery).Draw();
        if (!new BuildingGenerator(random, symmetry, map).Build()) throw new InvalidDataException("There is too little room for buildings");
        new GapFiller(shapes, symmetry, map).Fill();
        Crossings.Complete(map, symmetry);
        LandZones.Complete(map, symmetry);
        map.AutoBuildAllPaths(DatabaseManager.GetFilteredFirst<BattleParametersInfo>()!);
        new DecorationGenerator(new(new(scenery.seed)), generatedMapTheme, map).Add();
        return new()
        {
            name = $"maps/new-{number}", id = number, mapId = number, aiAlgorithm = Algorithm.AI6,
            title = $"Land|{idea}{random.Next(1, 4)}", description = $"Land|{idea}",
            easyBattleFlags = BattleFlags.ShowAllClouds | BattleFlags.ShowSos, normalBattleFlags = BattleFlags.ShowAllClouds | BattleFlags.ShowSos,
            neutralRace = generatedMapTheme.people, seasonConfig = generatedMapTheme.season,
            players = [.. MapPlayers.players.Take(symmetry.images.Length + 1).Select(MapPlayers.FindDefault)],
            mapData = () => map,
        };
    }

    /// <summary>Reads the generated map like one from a file, so that it is validated and each match gets its own copy.</summary>
    private static MapHeader Read(MapHeader map) => DatabaseManager.instance.mapFiles.ReadValid(map.name, RecordWriter.Write(map));
}
