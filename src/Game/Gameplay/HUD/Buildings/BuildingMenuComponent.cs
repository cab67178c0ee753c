using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Gameplay.HUD;

/// <summary>A menu beside a building, in which the player can upgrade, convert or give away the building.</summary>
internal sealed class BuildingMenuComponent : WoodenPanelComponent
{
    /// <summary>The largest scale of the menu if several players share the screen, so that it hides less of the map.</summary>
    private const float SharedScale = 0.75f;

    private const float Width = 330, SharedWidth = 236, Gap = 34, MinGap = 8, Corner = 56, PointerWidth = 60;

    /// <summary>For a single player, how far the centre of the menu is below the centre of the building.</summary>
    private const float Lower = 10;

    /// <summary>The height of a building's centre above its position, and its extent to each side, in map units.</summary>
    private const float Middle = 60, Reach = 100;

    private readonly MapCamera camera;
    private readonly BuildingMenuItemComponent[] items;
    private readonly Align side, edge;
    private readonly TextComponent risk = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private (BuildingInfo building, int units, bool isUpgrading, int forges, Player? ally, RecruitShortage delay) shown;

    /// <summary>The area in which the menu may be, and the camera's view when the menu was placed.</summary>
    private Rect area, view;

    /// <summary>Whether the menu is to the left of its building; null before the menu is placed.</summary>
    private bool? isLeft;

    /// <param name="side">The side of the screen with the owner's panel; the centre for a single player.</param>
    /// <param name="edge">The edge of the screen, upper or lower, at which the owner's panel is.</param>
    public BuildingMenuComponent(MapCamera camera, PlayerInput playerInput, Align side, Align edge)
    {
        this.camera = camera;
        acceptsOnly = playerInput;
        owner = playerInput.player;
        this.side = side;
        this.edge = edge;
        showOnStart = false;
        (layout, padding) = (LineLayout.Column(6), (13, 12, 13, 22));
        items = [.. Hotkeys.upgradeActions.Select(action => Add(CreateItem(action, playerInput)))];
        foreach (var item in items) item.SetCallback(() => playerInput.orders.Upgrade([selectedPoint], item.action));
        Add(risk.Margin((0, -3, 0, -7))).SetText("Building|BuildersAtRisk"); // overlaps the edge of the panel, so that the panel hardly grows
    }

    public Player owner { get; }

    /// <summary>The building for which the menu was last opened.</summary>
    public PointInfo selectedPoint { get; private set; } = null!;

    /// <summary>Whether the player can use any item of the menu now.</summary>
    public bool hasChoice => Array.Exists(items, item => item is { active: true, interactable: true });

    /// <summary>Ignores clicks while the menu fades out, so that a double click doesn't give a second order.</summary>
    protected override bool partsTakePointer => isVisible && base.partsTakePointer;

    private bool isShared => side != Align.Center;

    public void ShowBuildings(PointInfo point)
    {
        (selectedPoint, shown, isLeft) = (point, default, null);
        UpdateItems();
        Show(Appearance.Again);
        InvalidateLayout();
        Sound.Play(Theme.openSound);
    }

    public void Close()
    {
        Hide();
        Sound.Play(Theme.closeSound);
    }

    /// <summary>
    /// Places the menu beside its building, on a side with enough room. On a shared screen, the side towards the owner's panel is preferred.
    /// </summary>
    public override void Arrange(Rect bounds)
    {
        (area, view) = (bounds, camera.view);
        if (isShared) scale = Vector2.one * MathF.Min(SharedScale, WindowSystem.usualScale);
        var width = isShared ? SharedWidth : Width;
        var height = Measure(new(width, float.PositiveInfinity)).y; // the full height, so that the parts aren't squeezed in a low window
        if (!isShared) scale = Vector2.one * float.Clamp(bounds.height / height, WindowSystem.usualScale, 1);
        var seen = new Vector2(width, height) * scale;
        var (building, reach) = (FindBuilding(), Reach * camera.zoom + Gap);
        var (left, right) = (building.x - reach - seen.x, building.x + reach);
        isLeft = side switch
        {
            Align.Start => left + Gap - MinGap >= bounds.xMin, // a smaller gap is better than covering the middle, which all players need to see
            Align.End => right + seen.x - Gap + MinGap > bounds.xMax,
            _ when isLeft is { } before && (before ? left >= bounds.xMin : right + seen.x <= bounds.xMax) => before,
            _ => building.x < bounds.center.x ? left >= bounds.xMin : right + seen.x > bounds.xMax,
        };
        var x = isLeft.Value ? left : right;
        var y = building.y + Lower - seen.y / 2;
        if (isShared) y = edge == Align.Start ? building.y + Corner - seen.y : building.y - Corner;
        base.Arrange(new(Keep(x, seen.x, bounds.xMin, bounds.xMax), Keep(y, seen.y, bounds.yMin, bounds.yMax), width, height));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isVisible) return;
        if (!BuildingMenus.HasMenu(owner, selectedPoint)) Close();
        else UpdateItems();
    }

    /// <summary>Keeps the menu beside its building while the camera moves.</summary>
    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (view != camera.view) Arrange(area);
    }

    protected override void Draw(Painter painter)
    {
        DrawPointer(painter);
        base.Draw(painter);
    }

    private static BuildingMenuItemComponent CreateItem(InputAction action, PlayerInput playerInput)
        => action switch
        {
            InputAction.UpgradeToNextLevel => new BuildingMenuUpgradeComponent(action, playerInput),
            InputAction.COOPGift => new BuildingMenuGiftItemComponent(playerInput),
            _ => new BuildingMenuItemComponent(action, playerInput),
        };

    /// <summary>Updates the progress in each call, and everything else only if something has changed.</summary>
    private void UpdateItems()
    {
        ref var upgrade = ref selectedPoint.upgradeData;
        foreach (var item in items) item.SetProgress(upgrade.upgradingProgress);
        var now = (selectedPoint.buildingInfo, (int)selectedPoint.garrison.value, upgrade.upgrading, owner.values.smithies.smithyCount,
            owner.FindGiftReceiver(), RecruitShortage.Find(selectedPoint));
        if (now == shown) return;
        shown = now;
        foreach (var item in items) item.Init(owner, selectedPoint);
        // lessons explain one thing at a time, and a shared screen has no room for the warning
        risk.active = !isShared && !selectedPoint.battle.tutorials.isRunning
            && Array.Exists(items, item => item is { active: true, canBeBuilt: true });
    }

    /// <summary>Draws an arrow from the edge of the menu to the building, in the colour of its owner.</summary>
    private void DrawPointer(Painter painter)
    {
        var building = ToLocal(FindBuilding());
        var isLeft = building.x < size.x / 2;
        var tip = building + new Vector2((isLeft ? 1 : -1) * Reach * camera.zoom, 0);
        var start = new Vector2(isLeft ? 12 : size.x - 12, float.Clamp(tip.y, Corner, size.y - Corner));
        var delta = tip - start;
        painter.Push(Transform2D.From(start, Vector2.one, MathF.Atan2(delta.y, delta.x) * 180 / MathF.PI));
        painter.Draw(painter.pictures.Get("sign/pointer"), new(0, -PointerWidth / 2, delta.magnitude, PointerWidth), Color.white,
            owner.info.GetPalette()!.flagColor);
        painter.Pop();
    }

    /// <summary>The middle of the building, in stage coordinates.</summary>
    private Vector2 FindBuilding() => camera.WorldToScreen(selectedPoint.position + new Vector2(0, Middle));

    private static float Keep(float start, float length, float min, float max) => MathF.Max(min, MathF.Min(start, max - length));
}
