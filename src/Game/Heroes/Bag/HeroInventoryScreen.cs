using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using VL2.UI.Prompts;

namespace VL2.Heroes;

/// <summary>The page on which the player arranges a hero's bag. Beside the bag is the storage with all pieces that no hero wears.</summary>
public sealed partial class HeroInventoryScreen : HeroScreen
{
    /// <summary>The interval in seconds at which changes are sent to the server.</summary>
    private const double SyncPause = 3;

    private const Key TurnKey = Key.Space, CardKey = Key.C;
    private const PadButton TurnButton = PadButton.West, CardButton = PadButton.North;

    private double lastSync;
    private ProfileHero? shown;

    internal override ButtonPrompt[] ownPrompts => bag.draggedGear.held != null ? [new("Bag|Turn", TurnButton)]
        : selected != null ? [new("Bag|Card", CardButton), .. base.ownPrompts] : base.ownPrompts;

    /// <summary>The piece selected with keys or a gamepad, with its position if the hero wears it.</summary>
    private (HeroInventoryItemInfo item, PlacedItem? worn)? selected
        => bag.selected is { } worn ? (worn.info, worn) : storage.selected is { } stored ? (stored, null) : null;

    public override WindowObject? GetNavigationDefault() => bag;

    public override void OnInit()
    {
        bag.Pressed = item => Open(item.info, item);
        bag.CellPressed = cell => HeroInventoryBuyNewCellScreen.Open(hero, cell);
        bag.Arrived = piece =>
        {
            Refresh(); // a new effect may have to be listed
            bonuses.PointTo(piece);
        };
        storage.Pressed = item => Open(item, null);
        base.OnInit();
        FeaturesManager.MarkAsKnown(FeatureId.Gear);
        this.Follow(Refresh, CallbackEventType.HeroInventoryChanged, CallbackEventType.UserStorageChanged, CallbackEventType.HeroesChanged);
        WhileShown(() => WindowInput.PointerDown += OnAnyPress, () => WindowInput.PointerDown -= OnAnyPress);
    }

    public override void OnHideBegin()
    {
        Leave();
        base.OnHideBegin();
    }

    public override bool OnKey(Key key, bool repeated)
    {
        if (key == TurnKey && bag.draggedGear.held != null) bag.draggedGear.Turn();
        else if (key != CardKey || repeated || !OpenSelected()) return base.OnKey(key, repeated);
        return true;
    }

    public override bool OnPadButton(PadButton button)
    {
        if (button == TurnButton && bag.draggedGear.held != null) bag.draggedGear.Turn();
        else if (button != CardButton || !OpenSelected()) return base.OnPadButton(button);
        return true;
    }

    protected override void SetInfo(ProfileHero hero)
    {
        Leave();
        shown = hero;
        Refresh();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        ShowKeys();
        if (bag.draggedGear.held != null || Frame.RealTime - lastSync < SyncPause || shown is not { heroInventory.sync: { isPending: false } sync })
            return;
        lastSync = Frame.RealTime;
        sync.SyncInventory();
    }

    /// <summary>Turns the dragged piece when the right mouse button or another finger is pressed.</summary>
    private void OnAnyPress(PointerEvent press)
    {
        if (press.button == 1 || press.pointer > 0) bag.draggedGear.Turn();
    }

    private void Refresh()
    {
        if (shown == null) return;
        bag.SetInfo(shown);
        storage.SetInfo(shown);
        bonuses.SetInfo(shown.heroInventory.grid, shown.heroInventory.held);
        effectsSheet.active = bonuses.Count > 0;
    }

    private void AutoFill(ButtonComponent button)
    {
        var before = hero.heroInventory.worn.ToHashSet();
        hero.heroInventory.AutoFill(item => HeroInventoryManager.CanWear(hero, item)
            && (item is not ArtifactInfo artifact || hero.skills.CanUse(artifact)));
        if (before.SetEquals(hero.heroInventory.worn)) Tips.Explain(button, "Bag|LaidWell");
    }

    /// <summary>Puts the held piece back, sends all changes to the server, and marks the hero's new gear as seen.</summary>
    private void Leave()
    {
        bag.draggedGear.Cancel();
        if (shown == null) return;
        shown.heroInventory.sync.SyncInventory();
        HeroBadgeCounts.MarkGearSeen(shown);
    }

    /// <summary>Opens the window of the selected piece, unless the player is holding a piece.</summary>
    private bool OpenSelected()
    {
        if (bag.draggedGear.held != null || selected is not var (item, worn)) return false;
        Open(item, worn);
        return true;
    }

    /// <summary>Marks a piece as seen, and opens its window.</summary>
    private void Open(HeroInventoryItemInfo item, PlacedItem? worn)
    {
        SocialUtils.player.userStorage.ResetNewState(kind => kind == item.clientId);
        Refresh();
        WindowSystem.Show<HeroInventoryDisassembleScreen>(screen => screen.OnParametersPass(item, hero, worn, isAtBag: true),
            _ => OffersManager.TryToShowOrActivateNextOffer(OffersTO.OfferTriggerMask.HeroInventoryItemMerge));
    }
}
