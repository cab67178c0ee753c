using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.DestructibleObjects;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.Views.Creatures;
using DestructibleObjectInfo = VL2.Database.Map.DestructibleObjectInfo;

namespace VL2.Views.Ground;

/// <summary>A picture of a map at the start of a battle: the land with its buildings in the colours of their owners.</summary>
public sealed class MapPicture : MapCamera
{
    /// <summary>The visible width of most maps, in units of the map.</summary>
    private const float DefaultWidth = 2400;

    public MapPicture(Pictures pictures, MapHeader header, bool isWhole = false)
        : this(pictures, header, header.defaultMode, new(header), isWhole) { }

    /// <param name="rules">The rules of the match, which can require special buildings.</param>
    /// <param name="isWhole">Whether to show the whole map instead of a single screen. Maps for many players are always shown completely.</param>
    /// <param name="findColors">Returns the colours of a side; null for the colours that the local player sees now.</param>
    public MapPicture(Pictures pictures, MapHeader header, ModType rules, BattleStartParameters look, bool isWhole = false,
        Func<PlayerInfo, PlayerColorPalette?>? findColors = null)
        : base(pictures, header, header.mapData!()!.ApplySeasonAndLight(header, look), isWhole || header.isForMany)
    {
        world.Add(new Outskirts(this));
        findColors ??= side => side.GetPalette();
        Build(pictures, ground, header, map, rules, findColors);
        if (map.environment.toad is { isEnabled: true } toad)
            ground.standing.Add(new ToadFigure(pictures, toad.idleSwitchPeriod) { position = toad.position, depth = toad.position.y });
        if (map.environment.gorvak is { isEnabled: true } gorvak)
        {
            ground.standing.Add(new GorvakFigure(pictures, gorvak));
            if (gorvak.cage is { } cage) ground.standing.Add(GroundView.CreateSprite(pictures.Get("nature/goose-cage"), cage));
            // shows the giant, who may be outside of the first screen
            if (!isWhole) shift += new Vector2(float.Clamp(gorvak.position.x, -header.gameplayRectOffset.left, header.gameplayRectOffset.right), 0);
        }
        foreach (var wall in map.destructibleObjects.list) Build(pictures, ground, map, wall);
        world.Add(new BuildingOwnerShields(this, findColors, [.. from point in map.pointsOnMap
                                          where point.startOwner is { isNeutral: false }
                                          select (point.startOwner, point.position)]));
    }

    /// <summary>Starts to paint the land on another thread, so that a picture of the map can be shown sooner.</summary>
    /// <param name="width">The approximate width of the picture.</param>
    public static void Prepare(Pictures pictures, MapHeader header, float width)
        => LandPainter.Order(() => Paint(pictures, header, width));

    /// <summary>Paints the land on the current thread.</summary>
    internal static void Paint(Pictures pictures, MapHeader header, float width)
        => GroundView.Prepare(pictures, header, header.mapData!()!, width / (header.isForMany ? header.size.x : DefaultWidth));

    /// <summary>Adds the pieces of a wall to the land.</summary>
    public static Sprite[] Build(Pictures pictures, GroundView ground, MapData map, DestructibleObjectInfo wall)
    {
        var kind = DatabaseManager.GetFilteredFirst<DestructionObjectBuildingInfo>(kind => kind.type == wall.objectType)!;
        var picture = pictures.Get(kind.parameters!.viewResource, new(cover: ground.scenery.style.cover));
        return Array.ConvertAll(WallLayout.Find(map, wall, kind), position => ground.standing.Add(GroundView.CreateSprite(picture, position)));
    }

    /// <summary>Adds all buildings as they are at the start of a battle, in the order of the map's list.</summary>
    /// <param name="rules">The rules of the match, which can require special buildings; None for the buildings that the map itself defines.</param>
    /// <param name="findColors">Returns the colours of a side; null for the colours that the local player sees now.</param>
    public static List<Sprite> Build(Pictures pictures, GroundView ground, MapHeader header, MapData map, ModType rules,
        Func<PlayerInfo, PlayerColorPalette?>? findColors = null)
    {
        var neutral = DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.isNeutral)!;
        var races = header.players!.Select(seat => seat.race).Append(header.neutralRace).OfType<RaceInfo>();
        var buildings = new BuildingCatalog(races, rules == ModType.None ? ModType.Any : rules, map.points.Has);
        return map.pointsOnMap.ConvertAll(Build);

        Sprite Build(MapPointsModule.PointInfo point)
        {
            var owner = point.startOwner ?? neutral;
            var race = header.players!.FirstOrDefault(seat => seat.player == owner).race ?? header.neutralRace!;
            var building = buildings[buildings.FindFirst(point, rules, race, header.neutralRace!)]!;
            var cover = ground.GetStyle(point.position).cover;
            var picture = pictures.Get(race.GetPicture(building, owner.FindLeader()), new(cover: cover));
            var view = ground.standing.Add(GroundView.CreateSprite(picture, point.position));
            view.owner = (findColors?.Invoke(owner) ?? owner.GetPalette())!.flagColor;
            if (BurrowSign.FindBurrow(map, point) is >= 0 and var burrow) view.Add(BurrowSign.Build(pictures, burrow, scale: 1, cover));
            return view;
        }
    }

    protected override void Update(float elapsed) => Fit(size == Vector2.zero ? parent!.size : size);
}

/// <summary>Shows a shield above each building that a player owns, for people who can't distinguish all colours.</summary>
internal sealed class BuildingOwnerShields(
    MapCamera picture, Func<PlayerInfo, PlayerColorPalette?> findColors, (PlayerInfo side, Vector2 position)[] villages) : Node
{
    /// <summary>The size of a shield relative to the visible width.</summary>
    private const float Width = 0.028f, Height = 0.032f;

    /// <summary>The height of a shield above the position of its building, in units of the map.</summary>
    private const float Roof = 110;

    protected override void Draw(Painter painter)
    {
        if (!UsersManager.instance.settings.colorblind.enabled) return;
        var shown = (picture.size.x > 0 ? picture.size.x : picture.parent!.size.x) / picture.zoom;
        foreach (var (side, position) in villages)
            if (findColors(side) is { } palette)
                SideShield.Draw(painter, palette, new(position.x - Width * shown / 2, position.y + Roof, Width * shown, Height * shown));
    }
}
