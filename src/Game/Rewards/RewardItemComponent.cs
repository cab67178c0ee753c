using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>One reward with its amount. A press takes it, or explains it.</summary>
public sealed class RewardItemComponent : ButtonComponent
{
    private readonly RewardComponent view = new();
    private readonly TextComponent caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    /// <param name="size">The length of its sides; 0 for the usual one.</param>
    public RewardItemComponent(float size = 0, bool hasCaption = false)
    {
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(true, 0), 0);
        if (size > 0) view.Size(size, size);
        Add(view.Align(Stage.Windows.Align.Center));
        if (hasCaption) Add(caption);
    }

    public CargoTO? cargo { get; private set; }

    public void SetInfo(CargoTO cargo, RewardState state = RewardState.Shown, Action? onTake = null)
    {
        this.cargo = cargo;
        var currency = CurrencyInfo.Find(cargo.currency.clientId);
        view.SetReward(currency?.iconResource ?? "icon/chest", cargo.currency.count);
        caption.SetText(currency?.title ?? default);
        SetCallback(state == RewardState.Ready ? onTake : null);
        alpha = state is RewardState.Far or RewardState.Locked ? 0.6f : 1;
    }
}
