using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>One reward with its amount. A press takes it, or explains it.</summary>
public sealed class RewardItemComponent : ButtonComponent
{
    private readonly ImageComponent picture = new(), mark = new(), sign = new();
    private readonly TextComponent amount = new() { role = TextRole.Button, textAlign = TextAlign.Right, maxLines = 1, bestFit = true };
    private readonly TextComponent? caption;
    private readonly PanelComponent slot = new(PanelKind.Hollow) { padding = 6 };

    /// <param name="size">The length of its sides; 0 for the usual one.</param>
    public RewardItemComponent(float size = 0, bool hasCaption = false)
    {
        if (size <= 0) size = Theme.slotSize;
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(true, 4), 0);
        slot.Add(picture.Margin((0, 0, 0, size / 8)));
        slot.Add(mark.Size(size * 0.36f, size * 0.36f).Align(Stage.Windows.Align.Start, Stage.Windows.Align.Start));
        slot.Add(amount.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.End));
        slot.Add(sign.Size(size * 0.4f, size * 0.4f).Align(Stage.Windows.Align.End, Stage.Windows.Align.Start));
        Add(slot.Size(size, size).Align(Stage.Windows.Align.Center));
        if (!hasCaption) return;
        caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
        Add(caption.Width(size * 1.3f).Align(Stage.Windows.Align.Center));
    }

    public CargoTO? cargo { get; private set; }

    public void SetInfo(CargoTO cargo, RewardState state = RewardState.Shown, Action? onTake = null)
    {
        this.cargo = cargo;
        var resource = GameResourcesManager.Get(cargo);
        picture.picture = resource.GetIcon(IconSize.Large);
        mark.picture = resource.GetMark();
        amount.SetValue(resource.GetCaption());
        amount.active = CraftManager.IsGiftHasAmount((Type)cargo.type) && resource.value != 1;
        caption?.SetValue(resource.GetTitle());
        sign.picture = state switch { RewardState.Taken => "icon/check", RewardState.Locked => "icon/lock", _ => default };
        slot.color = state == RewardState.Ready ? Theme.good : null;
        slot.alpha = state is RewardState.Far or RewardState.Taken or RewardState.Locked ? 0.6f : 1;
        SetCallback(state == RewardState.Ready ? onTake : null);
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        if (cargo != null) caption?.SetValue(GameResourcesManager.Get(cargo).GetTitle());
    }
}
