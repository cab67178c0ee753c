using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Features;
using VL2.Gameplay.Modules.Input;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

public sealed partial class HeroInventoryScreen
{
    private const float CellSize = 80, Border = 52, EffectsHeight = 72, TimeWidth = 70, KeysHeight = 24;

    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.SpareParts);
    private readonly BagComponent bag = new(CellSize);
    private readonly BagBonusesComponent bonuses = new();
    private PanelComponent effectsSheet = null!;
    private GearStorageComponent storage = null!;

    /// <summary>The keyboard shortcuts for the held or selected piece. For gamepads, these are in the bar at the bottom.</summary>
    private WindowObject keys = null!, turnKey = null!, cardKey = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        storage = new GearStorageComponent(bag.draggedGear);
        keys = storage.Add(ui.Row(turnKey = Name(TurnKey, "Bag|Turn"), cardKey = Name(CardKey, "Bag|Card")).MinHeight(KeysHeight));
        var lay = ui.Button("Bag|Lay", "icon/backpack");
        lay.SetCallback(() => AutoFill(lay));
        lay.maxLabelLines = 1; // a second line of text would take height that the bag needs
        var smith = new FeatureButtonComponent(FeatureId.Forge).Align(Align.Center);
        smith.SetIcon("icon/forge");
        smith.Add(new SmithTimeText { role = TextRole.Button, maxLines = 1, bestFit = true }.MinWidth(TimeWidth).Align(Align.Center));
        smith.SetCallback(() => WindowSystem.Show<ForgeScreen>());
        var all = new ButtonComponent { meaning = "Gear|Title" };
        all.SetIcon("icon/book");
        all.SetCallback(() => WindowSystem.Show<HeroInventoryItemsInfoScreen>(screen => screen.OnParametersPass(hero)));
        // scrolls, so that the bag stays visible
        effectsSheet = ui.Panel(new ScrollComponent(bonuses) { maxPreferredHeight = EffectsHeight }.Grow()).Grow();
        var left = ui.Column(new BackpackComponent(bag), ui.Centered(lay, smith, all), effectsSheet)
            .Width(HeroInventoryGrid.Columns * CellSize + Border);
        BuildPage(ui, "Bag|Title", ui.Row(left, storage.Grow().Align(Align.Stretch)), counters);
        Add(bag.draggedGear);

        WindowObject Name(Key key, LocalizationKey meaning)
            => ui.Row(new KeyPrompt(key, PadButton.None).Align(Align.Center), ui.Text(meaning, TextRole.Small).Align(Align.Center));
    }

    private void ShowKeys()
    {
        keys.active = LastInputDevice.current == InputDevice.Keyboard;
        turnKey.active = bag.draggedGear.held != null;
        cardKey.active = !turnKey.active && selected != null;
    }
}
