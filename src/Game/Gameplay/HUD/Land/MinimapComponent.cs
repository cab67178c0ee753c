/*
 * Shows the map in small and lets the player move the view by pressing or dragging on it. The
 * landscape is painted once into an image, and each frame draws that image and then armies,
 * buildings, the giant, the visible area and the way to the next frames over it. The area of the
 * map in land is fixed at construction. FindPlace converts map positions to places on the minimap
 * and LookAt converts them back, so the two have to change together. Update only adapts the scale
 * to the room beside the players bar.
 */
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Gameplay.HUD;

/// <summary>A minimap with the buildings and armies in the colours of their owners.</summary>
internal sealed class MinimapComponent : WindowComponent
{
    /// <summary>
    /// The usual height of the minimap, and the limits for its width. The height changes if the width would be outside these limits.
    /// </summary>
    private const float MinHeight = 92, MinWidth = 220, MaxWidth = 340;

    private const float Border = 4, Radius = 12, DotSize = 11, GoalSize = 14, ArmySize = 6, GiantSize = 30, SparkSize = 4, SparkGap = 9;

    /// <summary>How fast the minimap changes its size when the width of the players bar changes.</summary>
    private const float Glide = 4;

    private static readonly Color shade = Theme.outline.WithAlpha(0.45f);

    private readonly GameplayComponent gameplay;
    private readonly PlayersBarComponent beside;
    private readonly Rect land;
    /// <summary>
    /// Null until the first Draw. This component owns it and has to dispose of it.
    /// </summary>
    private Target? image;

    /// <param name="beside">The players bar. If the minimap would overlap it, the minimap gets smaller.</param>
    public MinimapComponent(GameplayComponent gameplay, PlayersBarComponent beside)
    {
        (this.gameplay, this.beside) = (gameplay, beside);
        land = FindLand(gameplay.battle.mapHeader, gameplay.battle.gameplay.points.Select(point => point.position));
        scale = Vector2.one * WindowSystem.usualScale;
    }

    public float width => FindWidth(land);

    /// <summary>
    /// Keeps the proportions of the land, so one mapScale is right for both axes.
    /// </summary>
    public float height => width * land.height / land.width;

    public override bool takesPointer => true;

    public override string? description => "minimap";

    private float mapScale => rect.width / land.width;

    /// <summary>
    /// The view jumps to the pressed place at once, and OnDragged keeps moving it from there.
    /// </summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        LookAt(press);
        return true;
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move) => true;

    public override void OnDragged(PointerEvent move) => LookAt(move);

    /// <summary>The scale at which the minimap will show this map.</summary>
    public static float FindZoom(MapHeader header, MapData map)
    {
        // Uses the same area and width as an instance does, but at the usual scale, without the
        // shrinking beside the players bar.
        var land = FindLand(header, map.pointsOnMap.Select(point => point.position));
        return FindWidth(land) * WindowSystem.usualScale / land.width;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var most = WindowSystem.usualScale; // the minimap doesn't grow with the interface
        // The scale at which the minimap just fits beside the players bar, but at least half the
        // usual one. With a usual scale of 1, a width of 276 and room for 207, it is 0.75.
        var wanted = float.Clamp((beside.leftEdge - 2 * Theme.smallGap) / width, most / 2, most);
        // The exponential makes the speed independent of the frame rate: about 63% of the
        // difference is gone after a quarter of a second.
        scale = Vector2.Lerp(scale, Vector2.one * wanted, 1 - MathF.Exp(-Glide * elapsed));
    }

    protected override void Draw(Painter painter)
    {
        // Matches a missing image as well as an empty one, so the image is never null below.
        if (image is not { isEmpty: false }) Paint(painter);
        painter.Draw(image!, rect, Color.white);
        painter.PushClip(rect.Inset(Border / 2), Radius);
        // Armies come before buildings, so a building's dot covers an army that stands at it.
        foreach (var group in gameplay.battle.units.groups) DrawArmy(painter, group);
        foreach (var point in gameplay.points)
            if (gameplay.perception.frame.Contains(point.info.position)) DrawBuilding(painter, point);
        if (gameplay.battle.map.environment.gorvak is { isEnabled: true } giant) DrawGiant(painter, FindPlace(giant.position));
        DrawView(painter);
        // Only a frame with an owner has a way to show; DrawWay relies on the battle royal being
        // there.
        if (gameplay.perception.frame.owner is { } player) DrawWay(painter, player);
        painter.PopClip();
    }

    protected override void OnDestroyed()
    {
        image?.Dispose();
        base.OnDestroyed();
    }

    /// <summary>Finds the part of the map that the minimap shows: the area around all buildings, unless the map defines another part.</summary>
    private static Rect FindLand(MapHeader map, IEnumerable<Vector2> positions)
    {
        // A custom part is only shifted by its offset and keeps its size.
        if (map is { useCustomRectForMinimap: true, customMinimapRect: var part, customMinimapOffset: var shift })
            return part with { x = part.x + shift.x, y = part.y + shift.y };
        // Buildings from (0, 0) to (1000, 500) give an area from (-300, -250) with a size of 1600
        // by 1100. Aggregate throws on an empty sequence, so a map without a custom part needs at
        // least one building.
        var lowest = positions.Aggregate(Vector2.Min) - new Vector2(300, 250);
        var highest = positions.Aggregate(Vector2.Max) + new Vector2(300, 350);
        return new(lowest.x, lowest.y, highest.x - lowest.x, highest.y - lowest.y);
    }

    /// <summary>
    /// Land of 3000 by 1000 gets a width of 276. Square land would get 92 and is raised to 220,
    /// which makes the minimap 220 high, too.
    /// </summary>
    private static float FindWidth(Rect land) => float.Clamp(MinHeight * land.width / land.height, MinWidth, MaxWidth);

    /// <summary>Draws a building. Goals of the match are larger, and a circle pulses behind buildings with an attack alarm.</summary>
    private void DrawBuilding(Painter painter, Point point)
    {
        var position = FindPlace(point.info.position);
        var (size, edge) = point.isGoal ? (GoalSize, Theme.accent) : (DotSize, Theme.outline);
        // Drawn first, so it lies behind the building. For a usual building its diameter swings
        // between 14 and 24, and at its smallest it vanishes behind the edge, which is 15 wide.
        if (point.hud.isAlarmed) DrawDot(painter, position, size + 8 + 5 * MathF.Sin((float)Frame.GameTime * 9), Theme.bad);
        DrawDot(painter, position, size + 4, edge);
        DrawDot(painter, position, size, point.visual.currentVisualOwner.info.GetPalette()!.flagColor);
    }

    /// <summary>
    /// Draws one dot for the whole group, at its first unit that is alive and visible to the
    /// player. A group without such a unit isn't drawn.
    /// </summary>
    private void DrawArmy(Painter painter, UnitGroup group)
    {
        foreach (var unit in group.units)
        {
            if (unit.values.isDead || !gameplay.perception.IsVisible(unit)) continue;
            DrawDot(painter, FindPlace(unit.position), ArmySize + 2, Theme.outline);
            DrawDot(painter, FindPlace(unit.position), ArmySize, group.owner.info.GetPalette()!.flagColor);
            return;
        }
    }

    private void DrawGiant(Painter painter, Vector2 feet)
        => painter.Draw(gameplay.pictures.Get("icon/giant"), new(feet.x - GiantSize / 2, feet.y - GiantSize, GiantSize, GiantSize), Color.white,
            Color.white);

    /// <summary>Darkens the part of the map that isn't in view.</summary>
    private void DrawView(Painter painter)
    {
        var view = gameplay.camera.view;
        // The map's y axis points up and the minimap's points down, so the upper left corner is at
        // yMax.
        var corner = FindPlace(new(view.xMin, view.yMax));
        var seen = new Rect(corner.x, corner.y, view.width * mapScale, view.height * mapScale).Intersect(rect.Inset(Border));
        // The left and right strips take the full height, and those above and below only the width
        // between them. Overlapping strips would darken the corners twice.
        painter.Fill(new(0, 0, seen.xMin, size.y), shade, 0);
        painter.Fill(new(seen.xMax, 0, size.x - seen.xMax, size.y), shade, 0);
        painter.Fill(new(seen.xMin, Border, seen.width, seen.yMin - Border), shade, 0);
        painter.Fill(new(seen.xMin, seen.yMax, seen.width, size.y - Border - seen.yMax), shade, 0);
        // Wider than the white line that follows, so a dark rim stays visible on both sides of it.
        painter.Stroke(seen, Theme.outline, 5, 5);
        painter.Stroke(seen, Color.white, 3, 5);
    }

    /// <summary>
    /// Dots lead from the player's current frame through each of the next ones, and a larger dot
    /// marks the last. A leg of 30 gets dots at 0, 9, 18 and 27. Without next frames, only the
    /// larger dot is drawn, at the current frame.
    /// </summary>
    private void DrawWay(Painter painter, Player player)
    {
        var royal = gameplay.battle.battleRoyal!;
        var from = FindPlace(royal.GetFrame(player).position);
        foreach (var frame in royal.FindNextFrames(player))
        {
            var to = FindPlace(frame.position);
            for (var way = 0f; way < (to - from).magnitude; way += SparkGap)
                DrawDot(painter, from + (to - from).normalized * way, SparkSize, Theme.accent);
            from = to;
        }
        DrawDot(painter, from, GoalSize, Theme.outline);
        DrawDot(painter, from, GoalSize - 4, Theme.accent);
    }

    /// <summary>
    /// A square whose corner radius is half its side is a circle, so size is the diameter.
    /// </summary>
    private static void DrawDot(Painter painter, Vector2 position, float size, Color color)
        => painter.Fill(new(position.x - size / 2, position.y - size / 2, size, size), color, size / 2);

    /// <summary>
    /// With land from (0, 0) to (1000, 500) and a mapScale of 0.25, the position (200, 400) becomes
    /// (50, 25).
    /// </summary>
    private Vector2 FindPlace(Vector2 position) => new((position.x - land.xMin) * mapScale, (land.yMax - position.y) * mapScale);

    private void LookAt(PointerEvent at)
    {
        var position = ToLocal(at.position);
        gameplay.scrolling.LookAt(new(land.xMin + position.x / mapScale, land.yMax - position.y / mapScale));
    }

    /// <summary>Paints the landscape without buildings, because these change.</summary>
    private void Paint(Painter painter)
    {
        image?.Dispose();
        image = new Target(rect.size);
        // A temporary child that serves only for this picture. It is destroyed once the target is
        // finished, so it doesn't stay in the minimap's tree.
        var view = Add(new MapCamera(gameplay.pictures, gameplay.battle.mapHeader, gameplay.battle.map));
        view.Show(land, rect.size);
        painter.BeginTarget(image);
        painter.PushClip(rect.Inset(Border / 2), Radius);
        view.DrawTree(painter);
        painter.PopClip();
        // Follows the end of the clip, which would cut off the part of the border outside its
        // edge.
        painter.Stroke(rect.Inset(Border / 2), Theme.outline, Border, Radius);
        painter.EndTarget();
        view.DestroyNow();
    }
}
