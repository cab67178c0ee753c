using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Offers to turn a building into another: what that is good for and what it costs, or why it can't be done now.</summary>
internal class BuildingMenuItemComponent : ButtonComponent
{
    protected readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    protected readonly TextComponent note = new() { role = TextRole.Small, maxLines = 1, bestFit = true };

    private readonly ProgressComponent upgradingProgress = new() { color = Theme.accent };
    private readonly TextComponent cost = new() { role = TextRole.Number };
    private readonly ImageComponent unit = new(), rulesLock = new() { picture = "icon/lock" };

    public BuildingMenuItemComponent(InputAction action, PlayerInput controls)
    {
        (this.action, this.controls) = (action, controls);
        (kind, skipsNavigation) = (ButtonKind.Card, true);
        (layout, padding) = (LineLayout.Column(2), (10, 6, 12, 14));
        var row = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        row.Add(icon.Size(50, 50).Align(Align.Center));
        icon.Add(new KeyPrompt(controls, action));
        var words = row.Add(new Group { layout = LineLayout.Column(0, Align.Center) }.Grow());
        words.Add(title);
        words.Add(note);
        words.Add(upgradingProgress.Height(18).Margin((0, 3)));
        row.Add(cost.Align(Align.Center));
        row.Add(unit.Size(32, 32).Align(Align.Center));
        row.Add(rulesLock.Size(32, 32).Align(Align.Center));
    }

    public InputAction action { get; }

    protected PlayerInput controls { get; }

    /// <summary>The building can be built now, or once the builders are back or enough soldiers are there.</summary>
    public bool canBeBuilt { get; private set; }

    public override string description => $"button \"{title.text}\"{(interactable ? "" : " disabled")}";

    public virtual void Init(Player owner, PointInfo point)
    {
        var offered = FindOffered(owner, point);
        active = offered != null;
        if (offered == null) return;
        SetIcon(owner.GetPicture(offered));
        Describe(owner, offered.parameters!);
        var obstacle = PointOrders.FindObstacle(owner, point, action);
        if (obstacle is (var reason, 0)) note.SetText(reason); // a price that is too high says so itself
        rulesLock.active = obstacle?.reason == PointOrders.AgainstRules;
        SetEnabledState(obstacle == null);
        canBeBuilt = obstacle is null or { value: > 0 } || point.upgradeData.upgrading;
        ShowCost(owner, obstacle?.value ?? PointOrders.GetCost(offered, point, action), isTooDear: obstacle != null);
        ref var work = ref point.upgradeData;
        ShowWork(work.upgrading && owner.battle.buildings[work.upgradeResult] == offered);
    }

    /// <summary>The building into which the point is being turned follows the work.</summary>
    public virtual void SetProgress(float value) => upgradingProgress.SetValue(value);

    /// <summary>The building that is offered; none if what stands there can't become one.</summary>
    protected virtual BuildingInfo? FindOffered(Player owner, PointInfo point)
    {
        var type = action switch
        {
            InputAction.ConvertToHouse => PointInfo.Type.House,
            InputAction.ConvertToTower => PointInfo.Type.Tower,
            _ => PointInfo.Type.Smithy,
        };
        var offered = owner.buildings.GetBuildingInfo(type, 1);
        return offered != null && point.parameters.CanUpgradeTo(offered.parameters!, owner.heroInfo) ? offered : null;
    }

    protected virtual Player? FindNewOwner(Player owner) => owner;

    protected virtual void Describe(Player owner, BuildingParametersInfo offered)
    {
        title.SetText($"Building|{offered.type}");
        note.SetText($"Building|{action}");
    }

    /// <param name="value">0 where nothing can be bought.</param>
    private void ShowCost(Player owner, int value, bool isTooDear)
    {
        cost.active = unit.active = value > 0;
        cost.SetValue(value);
        cost.color = isTooDear ? Theme.badInk : null;
        unit.picture = owner.GetSoldier().picture;
        unit.ownerColor = owner.info.GetPalette()!.flagColor;
        icon.ownerColor = FindNewOwner(owner)!.info.GetPalette()!.flagColor;
    }

    /// <summary>The progress of the work takes the place of the note.</summary>
    protected void ShowProgress(bool isShown) => (note.active, upgradingProgress.active) = (!isShown, isShown);

    private void ShowWork(bool isBuilt)
    {
        if (isBuilt && !upgradingProgress.active) motion.Hop();
        ShowProgress(isBuilt);
        SetColor(ButtonState.Disabled, isBuilt ? Theme.parchment : null);
        if (isBuilt) icon.look = Look.Normal;
    }
}

/// <summary>Offers the next level of a building, and tells how strong it is now and what it would gain.</summary>
internal sealed class BuildingMenuUpgradeComponent : BuildingMenuItemComponent
{
    private readonly ListComponent statistics = new() { template = () => new StatisticComponent().Grow(), layout = LineLayout.Row(4) };

    /// <summary>Says what the numbers above this line don't.</summary>
    private readonly TextComponent remark = new() { role = TextRole.Small, maxLines = 1, bestFit = true };

    public BuildingMenuUpgradeComponent(InputAction action, PlayerInput controls) : base(action, controls)
    {
        Add(statistics);
        Add(remark);
    }

    public override void Init(Player owner, PointInfo point)
    {
        base.Init(owner, point);
        var now = BuildingStatistics.Find(owner, point.parameters);
        var next = point.parameters.GetUpgrade(owner.heroInfo) is { } upgrade ? BuildingStatistics.Find(owner, upgrade) : now;
        statistics.Fill<StatisticComponent>(now.Length, (item, i) => item.SetValue(now[i], next[i]));
        ShowRemark(point);
    }

    /// <summary>A building of the highest level offers itself, so that its numbers are still shown.</summary>
    protected override BuildingInfo? FindOffered(Player owner, PointInfo point)
        => point.parameters.GetUpgrade(owner.heroInfo) is { } next ? owner.buildings.GetBuildingInfo(next.type, next.level) : point.buildingInfo;

    protected override void Describe(Player owner, BuildingParametersInfo offered)
    {
        title.SetText("Building|Level", offered.level, owner.buildings.GetMaxBuildingLevel(offered.type));
        note.SetText("Building|Room", owner.buildings.GetRoom(offered));
    }

    /// <summary>Says what the numbers don't. Whoever sees how strong the forges are might think that another level makes them stronger.</summary>
    private void ShowRemark(PointInfo point)
    {
        var delay = RecruitDelay.Find(point);
        var canGrow = canBeBuilt && point.parameters.GetUpgrade(point.owner.heroInfo) != null;
        if (point.type == PointInfo.Type.Smithy && canGrow) remark.SetText("Building|SameWeapons");
        else remark.SetText(delay.reason, delay.perMinute, delay.takenBeds);
        remark.active = remark.text.Length > 0;
    }
}

/// <summary>
/// Offers to give a building to the ally. There is no way back, so the button or its key has to be held. A short press shows that: the bar sets out,
/// and gives up.
/// </summary>
internal sealed class BuildingMenuGiftItemComponent(PlayerInput person) : BuildingMenuItemComponent(InputAction.COOPGift, person)
{
    private const float PressTime = 2, ShownPart = 0.3f;

    /// <summary>How long the button has been held, from 0 to 1.</summary>
    private float pressTimer;

    public override bool OnPointerClicked(PointerEvent click) => interactable || base.OnPointerClicked(click);

    public override void Init(Player owner, PointInfo point)
    {
        base.Init(owner, point);
        if (pressTimer > 0) ShowProgress(true);
    }

    public override void SetProgress(float value) => base.SetProgress(pressTimer > 0 ? pressTimer : value);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var goesOn = interactable && (isDown || controls.hotkeys.IsHeld(action) || pressTimer is > 0 and < ShownPart);
        Press(goesOn ? pressTimer + Frame.UnscaledDeltaTime / PressTime : 0);
    }

    protected override Player? FindNewOwner(Player owner) => owner.FindGiftReceiver();

    protected override BuildingInfo? FindOffered(Player owner, PointInfo point) => owner.buildings.FindUpgrade(point, action);

    protected override void Describe(Player owner, BuildingParametersInfo offered)
    {
        base.Describe(owner, offered);
        title.SetText("Building|Gift");
        note.SetText("Building|COOPGift", FindNewOwner(owner)!.GetName());
    }

    private void Press(float progress)
    {
        if (progress == pressTimer) return;
        pressTimer = progress < 1 ? progress : 0;
        ShowProgress(pressTimer > 0);
        if (progress >= 1) OnClick();
    }
}
