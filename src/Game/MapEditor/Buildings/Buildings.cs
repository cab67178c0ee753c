using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>Adds, changes and removes buildings, together with their copies on the other sides of the map.</summary>
public sealed class Buildings(EditedMap edited)
{
    /// <summary>If a building has to be placed farther than this from the requested place, the player gets a message.</summary>
    private const float Elsewhere = 150;

    /// <summary>
    /// The building that <see cref="SetSoldiers"/> changed last, with its garrisons for all difficulties before and after a series of changes. Each
    /// change is computed from the garrisons before the series, because repeated rounding would lose the ratios between the difficulties.
    /// </summary>
    private (int building, int[] before, int[] after) garrison = (-1, [], []);

    public Symmetry symmetry { get; set; } = Symmetry.Find(edited.state.map);

    /// <summary>Raised when a building can't be added, because there is no space left.</summary>
    public event Action? Full;

    /// <summary>Raised when a building was placed far from the requested place, because it couldn't stand there.</summary>
    public event Action? Displaced;

    private MapData map => edited.state.map;

    /// <summary>Returns the building and its copies, each with its symmetry operation.</summary>
    public List<(int building, SymmetryOperation operation)> FindCopies(int building) => symmetry.FindCopies(map, building);

    /// <returns>The index of the building; -1 if there is no space left.</returns>
    public int Put(PointType type, Vector2 wanted)
    {
        if (type == PointType.Graveyard && Graveyard.Find(map) is >= 0 and var only)
        {
            Move(only, wanted);
            return only;
        }
        var added = Put(wanted, new()
        {
            startType = type, startLevel = 1,
            values = [.. StartGarrison.GetDefault(type).Select(StartGarrison.Make)],
        });
        if (added >= 0) NotifyIfDisplaced(wanted, map.points.list[added].position);
        return added;
    }

    /// <summary>Adds a copy beside a building. For a burrow door, another door of the burrow is copied as well.</summary>
    /// <returns>The index of the copy; -1 if there is no space left, or if the building is a graveyard.</returns>
    public int Copy(int building)
    {
        var (like, others, move) = (map.points.list[building], Burrows.FindOthers(map, building), $"copy {map.points.list.Count}");
        if (like.startType == PointType.Graveyard) return -1;
        var copy = Put(like.position, like, move);
        if (copy >= 0 && others.Length > 0) Put(map.points.list[others[0]].position, map.points.list[others[0]], move);
        return copy;
    }

    /// <summary>Connects a door to another burrow door, if neither of them is connected yet.</summary>
    /// <returns>Whether the door was connected.</returns>
    public bool JoinDoors(int door)
    {
        var lone = Burrows.FindLone(map);
        if (lone.Length < 2 || !lone.Contains(door)) return false;
        edited.Change((_, map) => Burrows.Join(map, door == lone[0] ? lone[1] : door, lone[0], symmetry));
        return true;
    }

    public void Move(int building, Vector2 wanted)
    {
        var alike = FindCopies(building);
        if (FindFreePosition(map.points.list[building].startType, wanted, [.. alike.Select(entry => entry.building)]) is not { } position) return;
        edited.Change((header, map) =>
        {
            var (point, lanterns) = (map.points.list[building], new Lanterns(map));
            foreach (var (twin, operation) in alike) map.points.list[twin].position = position * operation;
            var separate = alike.DistinctBy(entry => position * entry.operation).ToArray(); // on an axis, a copy merges with the building
            foreach (var (twin, _) in alike.Except(separate).OrderByDescending(entry => entry.building)) map.RemovePointAt(twin);
            lanterns.Follow();
            Repeat(header, map, point);
            map.routes.Forget();
        });
        NotifyIfDisplaced(wanted, position);
    }

    public bool CanRemove(int building) => map.pointsOnMap.Count - FindCopies(building).Count >= 2;

    public void Remove(int building)
    {
        var alike = FindCopies(building);
        edited.Change((header, map) =>
        {
            var lanterns = new Lanterns(map);
            foreach (var (twin, _) in alike.OrderByDescending(entry => entry.building)) map.RemovePointAt(twin);
            lanterns.Follow();
            MapPlayers.Follow(header, map);
        });
    }

    /// <summary>
    /// Changes the owner of a building, and gives its copies on the other sides to the corresponding players. A player's first building gets the
    /// level and garrison of another player's building of the same type. If a player's last building becomes neutral, its copies keep their owners,
    /// so that a map can have three players.
    /// </summary>
    /// <param name="owner">The new owner; null for nobody.</param>
    public void SetOwner(int building, PlayerInfo? owner)
    {
        var points = map.points.list;
        var before = points[building].startOwner;
        var isLast = owner == null && points.Count(point => point.startOwner == before) == 1;
        var home = owner == null || points.Exists(point => point.startOwner == owner) ? null
            : points.Find(point => point.startOwner != null && point.startType == points[building].startType);
        Change(building, (_, map, point, operation) =>
        {
            if (isLast && operation != SymmetryOperation.self) return;
            point.startOwner = owner == null || operation == SymmetryOperation.self ? owner
                : MapPlayers.FindCounterpart(map, owner, symmetry, operation);
            if (home == null) return;
            point.startLevel = home.startLevel;
            point.values = [.. home.values.Select(value => StartGarrison.Make(value.startValue))];
        });
    }

    /// <summary>Changes the type of a building. Its owner, garrison and roads stay.</summary>
    public void SetType(int building, PointType type) => Change(building, (header, _, point, _) =>
    {
        point.startType = type;
        point.startLevel = int.Min(point.startLevel, FindHighestLevel(header, type));
    });

    public static int FindHighestLevel(MapHeader map, PointType type)
        => new BuildingCatalog([map.neutralRace!], ModType.None, other => other == type).GetMaxLevel(map.neutralRace!, type);

    public void SetLevel(int building, int level) => Change(building, (_, _, point, _) => point.startLevel = level);

    /// <param name="move"><inheritdoc cref="EditorRollback.Register" path="/param[@name='move']"/></param>
    public void Change(int building, Action<MapPointsModule.PointInfo> change, string? move = null)
        => Change(building, (_, _, point, _) => change(point), move);

    /// <summary>Sets the garrison for the lowest difficulty. The ratios between the difficulties stay the same.</summary>
    public void SetSoldiers(int building, int count)
    {
        int[] now = [.. map.points.list[building].values.Select(value => value.startValue)];
        var before = garrison.building == building && now.SequenceEqual(garrison.after) ? garrison.before : now;
        int[] after = [.. before.Select(soldiers => before[0] > 0 ? (int)MathF.Round((float)soldiers * count / before[0]) : count)];
        garrison = (building, before, after);
        Change(building, point =>
        {
            for (var i = 0; i < after.Length; i++) StartGarrison.Set(point.values[i], after[i]);
        }, $"soldiers {building}");
    }

    /// <inheritdoc cref="Graveyard.SetRoom"/>
    public void SetGraves(int count) => edited.Change((_, map) => Graveyard.SetRoom(map, count), "graves");

    /// <param name="move"><inheritdoc cref="EditorRollback.Register" path="/param[@name='move']"/></param>
    private int Put(Vector2 wanted, MapPointsModule.PointInfo like, string? move = null)
    {
        if (FindFreePosition(like.startType, wanted) is not { } position)
        {
            Full?.Invoke();
            return -1;
        }
        var added = -1;
        edited.Change((header, map) =>
        {
            var point = Copy(like, position);
            point.caveGroup = -1;
            added = map.AddPoint(point);
            Repeat(header, map, point);
            if (point.startType == PointType.Cave) Burrows.Join(map, added, symmetry);
            if (point.startType == PointType.Graveyard) Graveyard.SetRoom(map);
            map.routes.Forget();
        }, move);
        return added;
    }

    private void NotifyIfDisplaced(Vector2 wanted, Vector2 position)
    {
        if (Vector2.Distance(wanted, position) > Elsewhere) Displaced?.Invoke();
    }

    /// <param name="moved">The indexes of buildings to ignore, since they are about to be moved.</param>
    private Vector2? FindFreePosition(PointType type, Vector2 wanted, params int[] moved)
    {
        var placement = new BuildingPlacement(map, symmetry.Of(type), edited.state.barriers, moved);
        return placement.FindNear(wanted) ?? placement.FindGap(wanted);
    }

    /// <summary>Adds the copies of a building that are missing on the other sides.</summary>
    private void Repeat(MapHeader header, MapData map, MapPointsModule.PointInfo point)
    {
        foreach (var operation in symmetry.Of(point.startType).images)
        {
            var position = point.position * operation;
            if (map.points.list.Exists(other => other.position == position)) continue;
            var twin = Copy(point, position);
            if (point.startOwner is { } owner) twin.startOwner = MapPlayers.FindCounterpart(map, owner, symmetry, operation);
            map.AddPoint(twin);
        }
        MapPlayers.Follow(header, map);
    }

    private void Change(int building, Action<MapHeader, MapData, MapPointsModule.PointInfo, SymmetryOperation> change, string? move = null)
    {
        var alike = FindCopies(building);
        edited.Change((header, map) =>
        {
            foreach (var (twin, operation) in Enumerable.Reverse(alike)) // for a burrow, the values of the selected door must be copied last
            {
                change(header, map, map.points.list[twin], operation);
                Burrows.Follow(map, twin);
            }
            MapPlayers.Follow(header, map);
        }, move);
    }

    internal static MapPointsModule.PointInfo Copy(MapPointsModule.PointInfo point, Vector2 position) => new()
    {
        position = position, startType = point.startType, startLevel = point.startLevel, startOwner = point.startOwner,
        isDominationPoint = point.isDominationPoint, isKingOfTheHillPoint = point.isKingOfTheHillPoint, botPriority = point.botPriority,
        caveGroup = point.caveGroup,
        values = [.. point.values.Select(value => StartGarrison.Make(value.startValue))],
    };
}
