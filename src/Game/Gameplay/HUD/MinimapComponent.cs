using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The whole land of a battle that is larger than the view, with the buildings in the colours of their owners. A press shows the place that is
/// meant. The land is painted once; only what changes is drawn anew.
/// </summary>
internal sealed class MinimapComponent : WindowComponent
{
    /// <summary>A long land is a low strip, but not lower than this if there is room.</summary>
    private const float LeastHeight = 72, Narrowest = 220, Widest = 340;

    private const float Border = 4, Radius = 12, DotSize = 11;

    private readonly GameplayComponent gameplay;
    private readonly Rect land;
    private Target? image;

    public MinimapComponent(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        land = FindLand(gameplay.battle);
    }

    public float width => float.Clamp(LeastHeight * land.width / land.height, Narrowest, Widest);

    public float height => width * land.height / land.width;

    public override bool takesPointer => true;

    public override string? description => "minimap";

    public override bool OnPointerDown(PointerEvent press)
    {
        LookAt(press);
        return true;
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move) => true;

    public override void OnDragged(PointerEvent move) => LookAt(move);

    protected override void Draw(Painter painter)
    {
        if (image is not { isEmpty: false }) Paint(painter);
        painter.Draw(image!, rect, Color.white);
        painter.PushClip(rect.Inset(Border / 2), Radius);
        foreach (var point in gameplay.points)
        {
            var place = FindPlace(point.info.position);
            DrawDot(painter, place, DotSize + 4, Theme.outline);
            DrawDot(painter, place, DotSize, point.visual.currentVisualOwner.info.GetPalette()!.flagColor);
        }
        var (view, corner) = (gameplay.camera.view, FindPlace(new(gameplay.camera.view.xMin, gameplay.camera.view.yMax)));
        painter.Stroke(new Rect(corner.x, corner.y, view.width * mapScale, view.height * mapScale).Intersect(rect.Inset(Border)), Color.white, 3, 5);
        painter.PopClip();
    }

    protected override void OnDestroyed()
    {
        image?.Dispose();
        base.OnDestroyed();
    }

    private float mapScale => rect.width / land.width;

    /// <summary>All that one can look at, without the woods far above and below it.</summary>
    private static Rect FindLand(Battle battle)
    {
        var places = battle.gameplay.points.ConvertAll(point => point.position);
        var (lowest, highest) = (places.Aggregate(Vector2.Min) - new Vector2(300, 250), places.Aggregate(Vector2.Max) + new Vector2(300, 350));
        return new(lowest.x, lowest.y, highest.x - lowest.x, highest.y - lowest.y);
    }

    private static void DrawDot(Painter painter, Vector2 place, float size, Color color)
        => painter.Fill(new(place.x - size / 2, place.y - size / 2, size, size), color, size / 2);

    private Vector2 FindPlace(Vector2 place) => new((place.x - land.xMin) * mapScale, (land.yMax - place.y) * mapScale);

    private void LookAt(PointerEvent at)
    {
        var place = at.position - placeOnStage.position;
        gameplay.look.LookAt(new(land.xMin + place.x / mapScale, land.yMax - place.y / mapScale));
    }

    /// <summary>Without buildings: these change.</summary>
    private void Paint(Painter painter)
    {
        image?.Dispose();
        image = new Target(rect.size);
        var view = Add(new MapCamera(gameplay.pictures, gameplay.battle.mapHeader, gameplay.battle.map));
        view.Show(land, rect.size);
        painter.BeginTarget(image);
        painter.PushClip(rect.Inset(Border / 2), Radius);
        view.DrawTree(painter);
        painter.PopClip();
        painter.Stroke(rect.Inset(Border / 2), Theme.outline, Border, Radius);
        painter.EndTarget();
        view.DestroyNow();
    }
}
