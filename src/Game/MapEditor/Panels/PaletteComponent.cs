using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor.Panels;

/// <summary>
/// The palette of objects and terrain that players can add to the map, with a hint for the current tool. Rarely used tools are on further pages.
/// Presses between the buttons of the palette don't reach the map.
/// </summary>
internal sealed class PaletteComponent : WindowComponent
{
    private readonly Group[] sides;
    private readonly ButtonComponent turn = new() { kind = ButtonKind.Quiet, meaning = "Editor|More" };
    private readonly List<SharedFontSize> texts = [];
    private PaletteButtonComponent? held;

    public PaletteComponent()
    {
        var panel = Add(new PanelComponent(PanelKind.Wood) { layout = LineLayout.Column(4), padding = (16, 10, 16, 18) });
        panel.Add(hint);
        var row = panel.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var all = row.Add(new PalettePagesComponent().Grow());
        row.Add(turn).SetCallback(Turn);
        sides = [.. Enumerable.Range(0, 4).Select(_ => all.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Align(Align.Center)))];
        var (front, ways, ground, ornaments) = (sides[0], sides[1], sides[2], sides[3]);
        AddBuilding(front, PointType.House, "building/valefolk/house-1");
        AddBuilding(front, PointType.Tower, "building/valefolk/tower-1");
        AddBuilding(front, PointType.Smithy, "building/valefolk/forge-1");
        AddLand(front, TerrainType.Water, "nature/lilies", "#4aa8d8");
        AddLand(front, TerrainType.Wood, "nature/tree", "#3f7a35");
        AddLand(front, TerrainType.Hill, "nature/rock", "#b59a6a");
        AddLand(ground, TerrainType.Grass, "nature/tall-grass/1", "#2f7d32");
        AddLand(ground, TerrainType.Mud, "icon/snail", "#8a6a45");
        AddLand(ground, TerrainType.Shade, "icon/eye", "#9a6ad0");
        AddLand(ground, TerrainType.Fire, "nature/campfire", "#e2552b");
        AddLand(ground, TerrainType.Frost, "nature/crystals", "#7fd0ee");
        AddLand(ways, TerrainType.Road, "nature/welcome-sign", "#fff0c0");
        Add(ways, "Editor|Wall", "icon/wall", () => WallChosen?.Invoke());
        AddBuilding(ways, PointType.Cave, "building/cave");
        AddBuilding(ways, PointType.Graveyard, "building/graveyard");
        foreach (var ornament in DatabaseManager.GetFilteredFirst<OrnamentsInfo>()!.items)
            Add(ornaments, ornament.title, ornament.thing.picture, () => OrnamentChosen?.Invoke(ornament.thing));
        Show(front);
    }

    /// <summary>
    /// Contains the pages of the palette. It always has the size of the largest page, so that the button for the next page doesn't move.
    /// </summary>
    private sealed class PalettePagesComponent : WindowComponent
    {
        public override Vector2 Measure(Vector2 available)
            => Children.OfType<Group>().Aggregate(Vector2.zero, (largest, side) => Vector2.Max(largest, side.Measure(available)));
    }

    public PaletteHint hint { get; } = new();

    public event Action<PointType>? BuildingChosen;

    /// <summary>Raised with the type of terrain that the player wants to draw, and its colour.</summary>
    public event Action<TerrainType, Color>? LandChosen;

    public event Action? WallChosen;

    public event Action<MapScenery.Thing>? OrnamentChosen;

    /// <summary>Raised when the player has dragged the current tool out of its button and dropped it.</summary>
    public event Action<PointerEvent>? Dropped;

    /// <summary>Raised when the player deselects the current tool.</summary>
    public event Action? Deselected;

    public override bool takesPointer => true;

    private Group shown => Array.Find(sides, side => side.active)!;

    public WindowObject FindFirst() => (WindowObject)shown.Children[0];

    /// <summary>The right mouse button deselects the tool, as it does on the map.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        if (press.button == 1) Deselected?.Invoke();
        return true;
    }

    /// <summary>Shows that no tool is selected any more.</summary>
    public void Clear()
    {
        held?.isHeld = false;
        held = null;
    }

    private void AddBuilding(Group row, PointType type, PictureId picture)
        => Add(row, $"Editor|{type}", picture, () => BuildingChosen?.Invoke(type));

    private void AddLand(Group row, TerrainType kind, PictureId picture, string color)
        => Add(row, $"Editor|{kind}", picture, () => LandChosen?.Invoke(kind, Color.Parse(color))).tutorialTag = $"{kind}";

    private ButtonComponent Add(Group row, LocalizationKey name, PictureId picture, Action choose)
    {
        var button = row.Add(new PaletteButtonComponent());
        button.SetText(name);
        button.SetIcon(picture);
        button.label.role = TextRole.Badge;
        SharedFontSize.Join(button, texts);
        button.SetCallback(() =>
        {
            var wasHeld = held == button;
            Clear();
            if (wasHeld)
            {
                Deselected?.Invoke();
                return;
            }
            held = button;
            button.isHeld = true;
            choose();
        });
        button.Dropped += release => Dropped?.Invoke(release);
        return button;
    }

    /// <summary>Shows the next page. The current tool is deselected, because its button is no longer visible.</summary>
    private void Turn()
    {
        if (held != null) Deselected?.Invoke();
        Show(sides[(Array.IndexOf(sides, shown) + 1) % sides.Length]);
    }

    private void Show(Group next)
    {
        foreach (var side in sides) side.active = side == next;
        turn.SetIcon(next == sides[^1] ? "icon/left" : "icon/arrow");
    }
}

/// <summary>A line of text that shows either a hint, such as how to use the current tool, or what is wrong with the map.</summary>
internal sealed class PaletteHint : TextComponent
{
    private LocalizationKey how;
    private bool isNew;

    public PaletteHint()
    {
        role = TextRole.Strong;
        textAlign = TextAlign.Center;
        maxLines = 1;
        bestFit = true;
    }

    public MapProblem? problem
    {
        private get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <param name="isNew">Whether to show the hint even if something is wrong with the map.</param>
    public void ShowHint(LocalizationKey how, bool isNew = false)
    {
        (this.how, this.isNew) = (how, isNew);
        Refresh();
    }

    private void Refresh() => SetText(isNew ? how : problem?.text ?? how);
}

/// <summary>A button of the palette that selects a tool. It can also be dragged onto the map to use the tool there.</summary>
internal sealed class PaletteButtonComponent : ButtonComponent
{
    private const float CarriedSize = 72;

    /// <summary>
    /// The least screen width at which the name of a tool is beside its picture. On narrower screens, the name is below the picture.
    /// </summary>
    private const float NarrowScreen = 1000;

    private DraggedComponent? dragged;

    /// <summary>Whether the pointer has left the button during the drag. Otherwise, nothing is placed on the map.</summary>
    private bool hasLeft;

    public PaletteButtonComponent()
    {
        kind = ButtonKind.Quiet;
        if (WindowSystem.screen.width < NarrowScreen * WindowSystem.usualScale) (layout, maxLabelLines) = (LineLayout.Column(0, Align.Center), 1);
    }

    /// <summary>Whether the tool is selected.</summary>
    public bool isHeld
    {
        get => kind == ButtonKind.Next;
        set => kind = value ? ButtonKind.Next : ButtonKind.Quiet;
    }

    /// <summary>Raised when the player has dragged the tool out of the button and dropped it. The place can be outside of the map.</summary>
    public event Action<PointerEvent>? Dropped;

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        base.OnPointerCancelled(press);
        if (!isHeld) OnClick();
        var picture = new ImageComponent { picture = icon.picture };
        picture.Arrange(new(0, 0, CarriedSize, CarriedSize));
        dragged = window!.AddPart(new DraggedComponent(picture));
        Sound.Play(Theme.dragSound);
        hasLeft = false;
        OnDragged(move);
        return true;
    }

    public override void OnDragged(PointerEvent move)
    {
        dragged?.Follow(move);
        hasLeft |= !rect.Contains(ToLocal(move.position));
    }

    public override void OnDragEnd(PointerEvent release)
    {
        RemoveCarried();
        Sound.Play(Theme.dropSound);
        if (hasLeft) Dropped?.Invoke(release);
    }

    public override void OnPointerCancelled(PointerEvent press)
    {
        base.OnPointerCancelled(press);
        RemoveCarried();
    }

    private void RemoveCarried()
    {
        dragged?.DestroyNow();
        dragged = null;
    }
}
