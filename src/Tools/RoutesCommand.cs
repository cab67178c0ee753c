using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools;

internal sealed class RoutesCommand : ICommand
{
    public string name => "routes";

    public string usage => """
        MAP|--all
            calculates the routes between the buildings of a map, or of all maps, and writes them into the map's file
        """;

    public int Run(string[] arguments)
    {
        if (arguments is not [var wanted]) throw new UsageException("\"routes\" needs the name of a map, or --all");
        var loader = new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes);
        var maps = loader.Origins.Keys.OfType<MapHeader>()
            .Where(map => wanted == "--all" || map.name == $"maps/{wanted}").ToList();
        if (maps.Count == 0) throw new UsageException(wanted == "--all" ? "There are no maps" : $"There is no map \"{wanted}\"");

        var parameters = loader.Origins.Keys.OfType<BattleParametersInfo>().First();
        foreach (var map in maps) map.OnLoad();
        foreach (var error in loader.Errors) Console.WriteLine(error);
        // buildings that can't be read are left out, so the routes would refer to the others by wrong indices
        if (loader.Errors.Count > 0) return 1;
        if (maps.Find(map => map.GetCachedData() == null) is { } empty) throw new UsageException($"{empty.name} has no \"mapData\" yet");
        foreach (var map in maps) Write(map, map.GetCachedData()!, parameters);
        return 0;
    }

    private static void Write(MapHeader header, MapData map, BattleParametersInfo parameters)
    {
        var file = Path.Combine(ContentFolder.Of("data"), header.name + ".json");
        var text = File.ReadAllText(file);
        if (!MapFileRoutes.HasData(text)) return;
        map.AutoBuildAllPaths(parameters);
        File.WriteAllText(file, MapFileRoutes.SetRoutes(text, map.routes));
        Console.WriteLine($"{header.name}: {map.routes.list.Count} routes between {map.points.list.Count} buildings");
    }
}
