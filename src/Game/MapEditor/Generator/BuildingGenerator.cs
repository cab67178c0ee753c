using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.MapEditor.Terrain;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor.Generator;

/// <summary>Places the buildings of a generated map, with the same buildings on all sides.</summary>
internal sealed class BuildingGenerator(Random random, Symmetry symmetry, MapData map)
{
    /// <summary>
    /// The number of random places that are compared for each building except the first. The place farthest from other buildings is preferred.
    /// </summary>
    private const int Choice = 6;

    /// <summary>The garrisons of a player's first building, one for each difficulty.</summary>
    private static readonly int[] atHome = [18, 15, 15, 15];

    /// <summary>The buildings of the first side. The buildings of the other sides are copies of them.</summary>
    private readonly List<MapPointsModule.PointInfo> own = [];

    private bool isForTwo => symmetry.images.Length == 1;

    /// <returns>Whether there was room for enough buildings.</returns>
    public bool Build()
    {
        var home = ChooseHome();
        var count = symmetry.isRound ? 5 : isForTwo ? random.Next(5, 8) : random.Next(4, 6);
        if (!Add(home)) return false;
        while (own.Count < count && Add(FindSpace())) { }
        if (own.Count < (symmetry.isRound ? count - 1 : count)) return false;
        Furnish();
        return true;
    }

    private Vector2 ChooseHome()
    {
        if (symmetry.isRound) return new(-615 + random.Next(30), random.Next(-40, 40)); // so that the copies on the other sides fit vertically
        return new(-860 + random.Next(100), isForTwo ? random.Next(-300, 300) : 400 + random.Next(100));
    }

    private Vector2 FindSpace() => Enumerable.Range(0, Choice)
        .Select(_ => new Vector2(-random.Next(920), isForTwo ? random.Next(-540, 540) : random.Next(540)))
        .MaxBy(position => map.points.list.Min(other => Vector2.Distance(position, other.position)));

    private bool Add(Vector2 wanted)
    {
        using var barriers = LandBarriers.Find(map);
        var placement = new BuildingPlacement(map, symmetry, barriers);
        if (placement.FindNear(wanted) is not { } position) return false;
        own.Add(new() { position = position });
        RepeatAll();
        return true;
    }

    private void RepeatAll() => map.points.list = [.. symmetry.images.Prepend(SymmetryOperation.self)
        .SelectMany((operation, side) => own.Select(point => Repeat(point, operation, side))).DistinctBy(point => point.position)];

    /// <summary>Sets the type, level and garrison of each building, and the owner of the first one.</summary>
    private void Furnish()
    {
        var home = own[0];
        home.startType = PointType.House;
        home.startLevel = 2;
        home.values = [.. atHome.Select(StartGarrison.Make)];
        var others = own.Skip(1).OrderBy(point => Vector2.Distance(point.position, home.position)).ToArray();
        var farthest = Vector2.Distance(others[^1].position, home.position);
        for (var i = 0; i < others.Length; i++)
        {
            var type = PointType.House;
            if (i == others.Length - 2 && i > 0) type = PointType.Smithy;
            else if (i == others.Length - 1 && !symmetry.isRound) type = PointType.Tower; // unfair with three sides, as towers reach farther sideways
            others[i].startType = type;
            others[i].startLevel = 1;
            var share = type == PointType.House ? 0.8f + 0.6f * Vector2.Distance(others[i].position, home.position) / farthest : 1;
            others[i].values = [.. StartGarrison.GetDefault(type).Select(soldiers => StartGarrison.Make((int)MathF.Round(soldiers * share)))];
        }
        home.startOwner = MapPlayers.players[0];
        RepeatAll();
    }

    private static MapPointsModule.PointInfo Repeat(MapPointsModule.PointInfo point, SymmetryOperation operation, int side)
    {
        if (side == 0) return point;
        var twin = Buildings.Copy(point, point.position * operation);
        if (point.startOwner != null) twin.startOwner = MapPlayers.players[side];
        return twin;
    }
}
