/*
 * Shows the settings of whatever the SelectionTool has selected: a building, known by its index in
 * map.points.list, or a map object, perhaps narrowed to one of its corners. The panel keeps no
 * selection of its own. Refresh reads the tool and the EditedMap and switches the sections on or
 * off, while edits go out through Buildings and TerrainEditor. PlaceBeside measures the sections
 * that are active, so it has to run after Refresh. The page switch showsMore stays as it is when
 * the selection changes.
 */
using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.MapEditor.EditorTools;
using VL2.MapEditor.Terrain;

namespace VL2.MapEditor.Panels;

/// <summary>The panel beside the selected building or object, with its settings. Presses between its buttons don't reach the map.</summary>
internal sealed class SelectionPanelComponent : PanelComponent
{
    private const float Width = 330, Distance = 62, MaxHeight = 340;

    private readonly EditedMap edited;
    private readonly SelectionTool selectionTool;
    private readonly Buildings buildings;
    private readonly TerrainEditor terrainEditor;
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly GarrisonComponent garrison;
    private readonly BuildingDetails details;
    private readonly GraveyardComponent graveyard;
    private readonly FieldsComponent fields = new();
    private readonly ScrollComponent buildingPlace, fieldsPlace;
    private readonly ButtonComponent copy, remove, more;
    private bool showsMore;

    public SelectionPanelComponent(EditedMap edited, SelectionTool selectionTool, Buildings buildings, TerrainEditor terrainEditor)
    {
        (this.edited, this.selectionTool, this.buildings, this.terrainEditor) = (edited, selectionTool, buildings, terrainEditor);
        layout = LineLayout.Column(Theme.smallGap);
        padding = Theme.gap;
        Add(title);
        var building = new Group { layout = LineLayout.Column(0) };
        building.Add(garrison = new(buildings, selectionTool));
        building.Add(details = new(buildings, selectionTool));
        Add(buildingPlace = new(building) { minScale = 0.8f }).Grow();
        Add(graveyard = new(buildings));
        Add(fieldsPlace = new(fields) { maxPreferredHeight = MaxHeight }).Grow();
        // Prefers the corner only while its part exists in the current map. Refresh picks the
        // displayed fields by the same rule, so an edit reaches the part that the fields describe.
        fields.Changed += change =>
        {
            if (selectionTool.corner is { } corner && FindPart(corner) != null) terrainEditor.Change(corner, change);
            else if (selectionTool.mapObject is { } mapObject) terrainEditor.Change(mapObject, change);
        };
        var ways = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        copy = ways.Add(Make("icon/copy", "Editor|CopyIt", Copy));
        remove = ways.Add(Make("icon/close", "Editor|Remove", Remove));
        more = ways.Add(new ButtonComponent().Grow());
        more.SetCallback(() =>
        {
            showsMore = !showsMore;
            selectionTool.Choose(selectionTool.building); // the height may have changed, so the panel is placed again
        });
    }

    /// <summary>The width of the panel on the screen.</summary>
    private float width => Width * WindowSystem.usualScale;

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;

    /// <summary>Updates the panel for the current selection.</summary>
    public void Refresh()
    {
        // An index below 0 means that no building is selected; 0 is a valid building.
        active = selectionTool.building >= 0 || selectionTool.mapObject != null;
        if (!active) return;
        // The end of this method and PlaceBeside can both hide the title, so each refresh first
        // shows it again.
        title.active = true;
        var ofCorner = selectionTool.corner is { } corner ? FindPart(corner) : null;
        title.SetText(ofCorner != null ? "Editor|Corner" : selectionTool.mapObject is { } thing ? $"Editor|{thing.list.name}"
            : $"Editor|{edited.state.map.points.list[selectionTool.building].startType}");
        // The order of these lines counts: more depends on graveyard.active, and copy,
        // buildingPlace and garrison depend on more.active. A selected graveyard thus shows its
        // own section instead of the two building pages.
        graveyard.active = selectionTool.building >= 0 && selectionTool.building == Graveyard.Find(edited.state.map);
        more.active = selectionTool.building >= 0 && !graveyard.active;
        copy.active = more.active || selectionTool.mapObject is { list.keepsEnds: false };
        buildingPlace.active = more.active;
        // This needs no test for a building, because the surrounding buildingPlace is off without
        // one. The garrison has the test, since FindFirst reads garrison.active on its own.
        details.active = showsMore;
        garrison.active = more.active && !showsMore;
        more.SetText(showsMore ? "Editor|Less" : "Editor|More");
        // Without a building the first test is already true, so CanRemove isn't asked about a
        // negative index.
        remove.SetEnabledState(selectionTool.building < 0 || buildings.CanRemove(selectionTool.building));
        fieldsPlace.active = fields.Show(ofCorner
            ?? (selectionTool.mapObject is { } mapObject ? mapObject.list.GetPart(edited.state.map, mapObject.index) : null));
        if (graveyard.active) graveyard.Show(edited.state.map);
        if (!more.active) return;
        var point = edited.state.map.points.list[selectionTool.building];
        garrison.Show(point, edited.state.header);
        details.Show(point, edited.state.header);
        title.active = !showsMore || !details.namesBuilding;
    }

    /// <summary>
    /// On a building's second page the garrison is inactive, so this returns the remove button.
    /// </summary>
    public WindowObject FindFirst() => garrison.active ? garrison.first : graveyard.active ? graveyard.count : remove;

    /// <summary>Returns the size that the panel needs if its height isn't limited.</summary>
    public Vector2 MeasureWhole() => MeasureScaled(new(width, float.PositiveInfinity));

    /// <summary>Places the panel inside the free area, preferably beside a point of the screen.</summary>
    /// <param name="handles">Points of the screen of which the panel should cover as few as possible.</param>
    public void PlaceBeside(Vector2 position, Rect free, IReadOnlyCollection<Vector2> handles)
    {
        this.Width(width);
        if (MeasureWhole().y > free.height) title.active = false; // a low screen has no room for the title
        // Measured again, because hiding the title changes the height.
        var height = MathF.Min(MeasureWhole().y, free.height); // a longer panel scrolls
        // Rounding could put free.yMax - height just below free.yMin, and float.Clamp throws if
        // its lower bound exceeds its upper one.
        var lowest = MathF.Max(free.yMin, free.yMax - height);
        // With a width of 330 and position.x = 500, the first two are 562 (right of the point) and
        // 108 (left of it); the others touch the edges of the free area.
        float[] lefts = [position.x + Distance, position.x - Distance - width, free.xMax - width, free.xMin];
        float[] tops = [float.Clamp(position.y - height / 2, free.yMin, lowest), free.yMin, lowest];
        // The order is the order of preference, since MinBy keeps the first of equal places: level
        // with the point before the top and bottom edges, and right before left.
        var places = from top in tops
                     from left in lefts
                     where left >= free.xMin && left + width <= free.xMax
                     select new Rect(left, top, width, height);
        // If the area is narrower than the panel, no place is left, and the default at the left
        // edge is used. The negative inset also counts handles that lie just outside the panel.
        var best = places.DefaultIfEmpty(new(free.xMin, tops[0], width, height)).MinBy(bounds => handles.Count(bounds.Inset(-Theme.gap).Contains));
        this.Margin((MathF.Floor(best.x), MathF.Floor(best.y), 0, 0)); // without rounding, the panel would lack space, and its fields would scroll
        InvalidateLayout();
    }

    public void Copy()
    {
        // The method can be called without the button, so it checks what the button's visibility
        // would otherwise ensure.
        if (!active || !copy.active) return;
        if (selectionTool.mapObject is { } mapObject) selectionTool.Choose(mapObject: terrainEditor.Copy(mapObject));
        else if (buildings.Copy(selectionTool.building) is >= 0 and var added) selectionTool.Choose(added);
    }

    public void Remove()
    {
        // Both values are read first, because Choose() replaces the selection. That happens before
        // the removal, so the tool doesn't hold on to something that is gone.
        var (building, mapObject) = (selectionTool.building, selectionTool.mapObject);
        if (building >= 0 && !buildings.CanRemove(building)) return;
        selectionTool.Choose();
        if (building >= 0) buildings.Remove(building);
        else if (mapObject is { } gone) terrainEditor.Remove(gone);
    }

    private object? FindPart(MapObjectCorner corner) => corner.mapObject.list.GetPart(edited.state.map, corner.mapObject.index, corner.index);

    private static ButtonComponent Make(PictureId picture, LocalizationKey meaning, Action onPress)
    {
        var button = new ButtonComponent { meaning = meaning };
        button.SetIcon(picture);
        button.SetCallback(onPress);
        return button;
    }
}
