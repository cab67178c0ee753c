using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Offers to turn a building into another one. Shows the use and the price of the new building, or why it can't be built now.</summary>
internal class BuildingMenuItemComponent : ButtonComponent
{
    protected readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    protected readonly TextComponent note = new() { role = TextRole.Small, maxLines = 1, bestFit = true };

    private readonly ProgressComponent upgradingProgress = new() { color = Theme.accent };
    private readonly TextComponent cost = new() { role = TextRole.Number };
    private readonly ImageComponent unit = new(), rulesLock = new() { picture = "icon/lock" };

    public BuildingMenuItemComponent(InputAction action, PlayerInput playerInput)
    {
        (this.action, this.playerInput) = (action, playerInput);
        isShort = playerInput.root.playerInputs.Count > 1;
        (kind, skipsNavigation) = (ButtonKind.Card, true);
        (layout, padding) = (LineLayout.Column(2), (10, 6, 12, 14));
        var row = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        row.Add(icon.Size(50, 50).Align(Align.Center));
        icon.Add(new KeyPrompt(playerInput, action));
        var texts = row.Add(new Group { layout = LineLayout.Column(0, Align.Center) }.Grow());
        texts.Add(title);
        texts.Add(note);
        texts.Add(upgradingProgress.Height(18).Margin((0, 3)));
        if (isShort) note.maxLines = 2;
        var price = isShort ? texts.Add(new Group { layout = LineLayout.Row(4) }) : row;
        price.Add(cost.Align(Align.Center));
        price.Add((isShort ? unit.Size(24, 24) : unit.Size(32, 32)).Align(Align.Center));
        price.Add(rulesLock.Size(32, 32).Align(Align.Center));
    }

    public InputAction action { get; }

    protected PlayerInput playerInput { get; }

    /// <summary>Whether the item is small and shows only the essentials, because several players share the screen.</summary>
    protected bool isShort { get; }

    /// <summary>True if the player can build this now, if only soldiers are missing, or if the builders are still at work.</summary>
    public bool canBeBuilt { get; private set; }

    public override string description => $"button \"{title.text}\"{(interactable ? "" : " disabled")}";

    public virtual void Init(Player owner, PointInfo point)
    {
        var offered = FindOffered(owner, point);
        active = offered != null;
        if (offered == null) return;
        SetIcon(owner.GetPicture(offered));
        Describe(owner, offered.parameters!);
        var obstacle = BuildingOrders.FindObstacle(owner, point, action);
        if (obstacle is (var reason, 0)) note.SetText(reason); // if soldiers are missing, the price shows it
        rulesLock.active = obstacle?.reason == BuildingOrders.AgainstRules;
        SetEnabledState(obstacle == null);
        canBeBuilt = obstacle is null or { value: > 0 } || point.upgradeData.upgrading;
        ShowCost(owner, obstacle?.value ?? BuildingOrders.GetCost(offered, point, action), isUnaffordable: obstacle != null);
        ref var upgrade = ref point.upgradeData;
        ShowWork(upgrade.upgrading && owner.battle.buildings[upgrade.upgradeResult] == offered);
    }

    /// <summary>Sets the progress of the work on the building.</summary>
    public virtual void SetProgress(float value) => upgradingProgress.SetValue(value);

    /// <summary>The building that the item offers; null if the item doesn't apply to the player's building.</summary>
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
        DescribeUse($"Building|{action}");
    }

    /// <summary>Describes the use of the building, unless the item is short.</summary>
    protected void DescribeUse(LocalizationKey use, params object?[] parameters) => note.SetText(isShort ? default : use, parameters);

    /// <param name="value">The price in soldiers. If it is 0, no price is shown.</param>
    private void ShowCost(Player owner, int value, bool isUnaffordable)
    {
        cost.active = unit.active = value > 0;
        cost.SetValue(value);
        cost.color = isUnaffordable ? Theme.badInk : null;
        unit.picture = owner.GetSoldier().picture;
        unit.ownerColor = owner.info.GetPalette()!.flagColor;
        icon.ownerColor = FindNewOwner(owner)!.info.GetPalette()!.flagColor;
    }

    /// <summary>Shows either the progress bar or the note.</summary>
    protected void ShowProgress(bool isShown) => (note.active, upgradingProgress.active) = (!isShown && note.text.Length > 0, isShown);

    private void ShowWork(bool isBuilt)
    {
        if (isBuilt && !upgradingProgress.active) motion.Hop();
        ShowProgress(isBuilt);
        SetColor(ButtonState.Disabled, isBuilt ? Theme.parchment : null);
        if (isBuilt) icon.colorMode = ColorMode.Normal;
    }
}
