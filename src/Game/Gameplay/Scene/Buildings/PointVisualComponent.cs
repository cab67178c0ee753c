using KX;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene;

/// <summary>
/// Shows the building at a position of the map. When the building is replaced or gets a new owner, its old picture sinks into the ground and the new
/// one springs up.
/// </summary>
public sealed class PointVisualComponent : Node
{
    private const float SinkingTime = 0.09f;

    private readonly GameplayComponent root;
    private readonly PointInfo info;
    private BuildingInfo shown;
    private float sinking;
    private TowerModule.State towerState;

    public PointVisualComponent(GameplayComponent root, PointInfo info)
    {
        this.root = root;
        this.info = info;
        shown = info.buildingInfo;
        currentVisualOwner = info.owner;
        view = Build();
        if (info.cave is { } burrow)
            Add(BurrowSign.Build(root.pictures, burrow.index, GroundView.PictureScale, root.camera.ground.GetStyle(info.position).cover));
    }

    public PointView view { get; private set; }

    /// <summary>The owner that the player sees. While fog hides the building, it may already have a new owner.</summary>
    public Player currentVisualOwner { get; private set; }

    /// <summary>Whether the last change of the building was a capture that cost it levels.</summary>
    public bool isTakenSmaller { get; private set; }

    /// <summary>Whether a local player has selected the building.</summary>
    public bool isSelected { get; private set; }

    /// <summary>The remaining part of the garrison that was there when the attack began, from 0 to 1; 1 if no fire is shown.</summary>
    public float firePercent
    {
        get
        {
            ref var fire = ref info.fire.values;
            return fire.fireTimer > 0 && info.HasAllowFlag(PointInfo.AllowType.ShowFlames) && !isCovered ? fire.firePercent : 1;
        }
    }

    /// <summary>Whether a fallen cauldron lies over the building, which hides attacks on it.</summary>
    public bool isCovered => info.HasEffect(effect => effect is PointsDeadLock.Modificator { isInvulnerable: true });

    public void OnAttack() => view.OnAttack();

    protected override void Update(float elapsed)
    {
        if (sinking <= 0 && !root.perception.IsVisible(info)) return;
        if (sinking > 0)
        {
            sinking -= elapsed;
            if (sinking <= 0) Replace();
        }
        else if (shown != info.buildingInfo || currentVisualOwner != info.owner)
        {
            if (root.hasSkipped)
            {
                Rebuild();
                return;
            }
            sinking = SinkingTime;
            view.Despawn();
            root.buildingEffects.Change(info.position);
        }
        Follow();
    }

    private PointView Build()
    {
        return Add(new PointView(root.pictures, currentVisualOwner.GetPicture(shown), root.buildingEffects, info.position,
            root.camera.ground.GetStyle(info.position).cover)
        {
            owner = currentVisualOwner.info.GetPalette()!.flagColor,
        });
    }

    private void Replace()
    {
        var isCaptured = currentVisualOwner != info.owner;
        isTakenSmaller = isCaptured && info.type == shown.parameters!.type && info.level < shown.parameters.level;
        Rebuild();
        view.Spawn(isCaptured);
        if (isCaptured)
            root.buildingEffects.Capture(info.position, currentVisualOwner.info.GetPalette()!.flagColor, currentVisualOwner.isLocalNotBot);
        else root.buildingEffects.Complete(info.position);
    }

    private void Rebuild()
    {
        (shown, currentVisualOwner) = (info.buildingInfo, info.owner);
        view.Destroy();
        view = Build();
    }

    private void Follow()
    {
        view.owner = currentVisualOwner.values.surrenderTimer > 0 ? Color.white : currentVisualOwner.info.GetPalette()!.flagColor;
        view.emblem = UsersManager.instance.settings.colorblind.enabled ? currentVisualOwner.info.GetPalette()!.achromatopsiaIcon : default;
        view.isBusy = info.type == PointInfo.Type.House ? info.houseModule.CanIncreaseCount()
            : !currentVisualOwner.info.isNeutral && !info.shutdown.isDisabled;
        view.isUpgrading = info.upgradeData.upgrading;
        view.areBuildersWaiting = view.isUpgrading && info.isHoldingBuilders;
        (view.isStopped, view.isFrozen) = (info.shutdown.isDisabled, info.shutdown.values.frozen);
        view.PlayFire(firePercent);
        if (info.type == PointInfo.Type.Graveyard) FollowGraveyard();
        FollowTower();
        FollowSelection();
    }

    private void FollowGraveyard()
    {
        var (graveyard, parameters) = (info.graveyardModule, info.graveyardModule.parameters);
        if (parameters.graveyardLimit < 1)
        {
            view.SetGraveProgress(1, -1); // nobody ever rises from this graveyard: its ghosts are only decoration
            return;
        }
        var blinks = graveyard.values.readyTimer / parameters.awaitDuration * parameters.blinkCount;
        view.SetGraveProgress(info.garrison.value / parameters.graveyardLimit, blinks > 0 ? 1 - MathF.Abs(blinks % 1 * 2 - 1) : -1);
    }

    private void FollowTower()
    {
        ref var tower = ref info.towerModule.values;
        var hasShot = tower.state == TowerModule.State.Recharging && towerState != tower.state;
        if (hasShot) view.OnTowerAttack(tower.attackPosition.x > info.position.x);
        towerState = tower.state;
    }

    private void FollowSelection()
    {
        var wasSelected = isSelected;
        isSelected = root.IsSelected(info);
        if (isSelected && !wasSelected) view.OnSelect();
    }
}
