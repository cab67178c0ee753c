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

/// <summary>Stands beside a building, points at it and offers all that it can become.</summary>
internal sealed class BuildingMenuComponent : HangingBoardComponent
{
    /// <summary>
    /// The size of the menu beside the usual one, where others want to see the land meanwhile. A large interface makes it as large as that, and no
    /// larger.
    /// </summary>
    private const float SharedScale = 0.75f;

    private const float Width = 330, SharedWidth = 236, Gap = 34, LeastGap = 8, Corner = 56, PointerWidth = 60;

    /// <summary>The menu hangs a little lower than its building: neighbours above stay in reach, and of those below it hides only roofs.</summary>
    private const float Lower = 10;

    /// <summary>The middle of a building above its place, and how far it reaches to both sides, on the map.</summary>
    private const float Middle = 60, Reach = 100;

    private readonly MapCamera camera;
    private readonly BuildingMenuItemComponent[] items;
    private readonly Align side, edge;
    private readonly TextComponent risk = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private (BuildingInfo building, int units, bool isUpgrading, int forges, Player? ally, RecruitDelay delay) shown;

    /// <summary>The room in which the menu lies, and the land that was in view when it took its place there.</summary>
    private Rect room, view;

    /// <summary>Whether the menu lies to the left of its building, from where it hops to the other side only if it has to.</summary>
    private bool? isLeft;

    /// <param name="side">The side of the screen at which the owner's board is; the middle for somebody who plays alone.</param>
    /// <param name="edge">The upper or lower edge of the screen at which that board hangs.</param>
    public BuildingMenuComponent(MapCamera camera, PlayerInput controls, Align side, Align edge)
    {
        this.camera = camera;
        hearsOnly = controls;
        owner = controls.player;
        this.side = side;
        this.edge = edge;
        showOnStart = false;
        (layout, padding) = (LineLayout.Column(6), (13, 12, 13, 22));
        items = [.. Hotkeys.upgradeActions.Select(action => Add(CreateItem(action, controls)))];
        foreach (var item in items) item.SetCallback(() => controls.orders.Upgrade([selectedPoint], item.action));
        Add(risk.Margin((0, -3, 0, -7))).SetText("Building|BuildersAtRisk"); // on the edge of the board, which gets hardly higher
    }

    public Player owner { get; }

    /// <summary>The building for which the menu was last opened.</summary>
    public PointInfo selectedPoint { get; private set; } = null!;

    /// <summary>The building can become something now.</summary>
    public bool hasChoice => Array.Exists(items, item => item is { active: true, interactable: true });

    /// <summary>A click that comes once more while the menu vanishes orders nothing.</summary>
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
    /// The menu opens towards the nearer edge, where it hides least, and stays on the screen as a whole. Where others play, too, it leaves the middle
    /// free and opens towards the owner's corner as far as there is room. Where large texts leave too little room for its height, it is smaller.
    /// </summary>
    public override void Arrange(Rect place)
    {
        (room, view) = (place, camera.view);
        if (isShared) scale = Vector2.one * MathF.Min(SharedScale, WindowSystem.usualScale);
        var width = isShared ? SharedWidth : Width;
        var height = Measure(new(width, float.PositiveInfinity)).y; // in less room its parts would be pressed together
        if (!isShared) scale = Vector2.one * float.Clamp(place.height / height, WindowSystem.usualScale, 1);
        var seen = new Vector2(width, height) * scale;
        var (building, reach) = (FindBuilding(), Reach * camera.zoom + Gap);
        var (left, right) = (building.x - reach - seen.x, building.x + reach);
        isLeft = side switch
        {
            Align.Start => left + Gap - LeastGap >= place.xMin, // rather near to the building than over the land of all
            Align.End => right + seen.x - Gap + LeastGap > place.xMax,
            _ when isLeft is { } before && (before ? left >= place.xMin : right + seen.x <= place.xMax) => before,
            _ => building.x < place.center.x ? left >= place.xMin : right + seen.x > place.xMax,
        };
        var x = isLeft.Value ? left : right;
        var y = building.y + Lower - seen.y / 2;
        if (isShared) y = edge == Align.Start ? building.y + Corner - seen.y : building.y - Corner;
        base.Arrange(new(Keep(x, seen.x, place.xMin, place.xMax), Keep(y, seen.y, place.yMin, place.yMax), width, height));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isVisible) return;
        if (!BuildingMenus.HasMenu(owner, selectedPoint)) Close();
        else UpdateItems();
    }

    /// <summary>The menu goes along with its building while the view moves.</summary>
    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (view != camera.view) Arrange(room);
    }

    protected override void Draw(Painter painter)
    {
        DrawPointer(painter);
        base.Draw(painter);
    }

    private static BuildingMenuItemComponent CreateItem(InputAction action, PlayerInput controls)
        => action switch
        {
            InputAction.UpgradeToNextLevel => new BuildingMenuUpgradeComponent(action, controls),
            InputAction.COOPGift => new BuildingMenuGiftItemComponent(controls),
            _ => new BuildingMenuItemComponent(action, controls),
        };

    /// <summary>Writes all anew, but only when there is something new.</summary>
    private void UpdateItems()
    {
        ref var work = ref selectedPoint.upgradeData;
        foreach (var item in items) item.SetProgress(work.upgradingProgress);
        var now = (selectedPoint.buildingInfo, (int)selectedPoint.garrison.value, work.upgrading, owner.values.smithies.smithyCount,
            owner.FindGiftReceiver(), RecruitDelay.Find(selectedPoint));
        if (now == shown) return;
        shown = now;
        foreach (var item in items) item.Init(owner, selectedPoint);
        // lessons tell one thing after the other, and a shared screen has no room for it
        risk.active = !isShared && !selectedPoint.battle.tutorials.isRunning
            && Array.Exists(items, item => item is { active: true, canBeBuilt: true });
    }

    /// <summary>An arrow leads from the edge of the board to the building, in the colour of its owner.</summary>
    private void DrawPointer(Painter painter)
    {
        var building = ToLocal(FindBuilding());
        var isLeft = building.x < size.x / 2;
        var tip = building + new Vector2((isLeft ? 1 : -1) * Reach * camera.zoom, 0);
        var start = new Vector2(isLeft ? 12 : size.x - 12, float.Clamp(tip.y, Corner, size.y - Corner));
        var way = tip - start;
        painter.Push(Transform2D.From(start, Vector2.one, MathF.Atan2(way.y, way.x) * 180 / MathF.PI));
        painter.Draw(painter.pictures.Get("sign/pointer"), new(0, -PointerWidth / 2, way.magnitude, PointerWidth), Color.white,
            owner.info.GetPalette()!.flagColor);
        painter.Pop();
    }

    /// <summary>The middle of the building on the stage.</summary>
    private Vector2 FindBuilding() => camera.WorldToScreen(selectedPoint.position + new Vector2(0, Middle));

    private static float Keep(float start, float length, float min, float max) => MathF.Max(min, MathF.Min(start, max - length));
}
