using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Shows how much of a resource the player has. A press explains the resource.</summary>
public sealed class ResourceItemComponent : ButtonComponent
{
    private const float Height = 44, IconSize = 40, MarkSize = 20, LeastNumber = 44;

    private readonly ResourceTargetHandler target = new();
    private readonly ImageComponent mark = new();
    private readonly HollowSurface trough = new(Theme.hollow, Height / 2);
    private int? shown;
    private int references;

    public ResourceItemComponent()
    {
        kind = ButtonKind.Bare;
        padding = (3, 0, 14, 0);
        box.minimum = new(0, Height);
        this.Height(Height).Align(Align.Center);
        icon.Size(IconSize, IconSize);
        icon.Add(target);
        icon.Add(mark.Size(MarkSize, MarkSize).Align(Align.End, Align.End));
        label.MinWidth(LeastNumber).Align(Align.Center);
        this.Follow(Refresh, CallbackEventType.ResourcesChanged, CallbackEventType.HeroSoulsChanged, CallbackEventType.ChallengesChanged,
            CallbackEventType.MetaQuestsChanged, CallbackEventType.ForgeChanged);
        WhileShown(() => Counters.Changed += OnLanded, () => Counters.Changed -= OnLanded);
        SetCallback(() => Tips.Explain(this, new RewardTipComponent(item.resource, hasLinks: false)));
    }

    public override string description => $"counter {icon.picture} \"{label.text}\"";

    /// <summary>The resource that is counted.</summary>
    public ResourceEffectItem item => target.item;

    /// <summary>The target on which resources land.</summary>
    internal ResourceTargetHandler landing => target;

    public void SetInfo(ResourceEffectItem item)
    {
        if (item == this.item) return;
        target.item = item;
        shown = null;
        mark.picture = item.resource.GetMark();
        purpose = item.resource.DescribeWithName;
        SetIcon(mark.picture.isEmpty ? item.picture : item.resource.GetIcon());
        Refresh();
    }

    /// <summary>Keeps the counter visible at least until the window begins to hide.</summary>
    public void AddReference(LayoutWindow window) => window.WhileShown(() => references++, () =>
    {
        if (--references == 0 && !IsDestroyed) Hide();
    });

    /// <summary>Updates the amount, because the counter isn't updated while another window covers it completely.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    protected override void Draw(Painter painter) => painter.Draw(trough, rect, Color.white);

    private void Refresh() => Show(landed: 0);

    private void OnLanded(ResourceEffectItem item, int amount)
    {
        if (amount == 0) Refresh();
        if (amount == 0 || !target.Takes(item)) return;
        Show(amount);
        icon.motion.Hop();
    }

    private void Show(int landed)
    {
        if (item == default || (shown != null && !WindowSystem.VisibleWindows.Contains(window))) return;
        var amount = System.Math.Max(0, item.balance - Counters.GetHeld(item));
        if (Counters.areHeld && shown is { } before) amount = System.Math.Min(amount, before + landed);
        if (landed > 0 && shown > amount) return; // the counter already includes the resources that are still flying
        if (amount == shown) return;
        label.SetValue(amount, countUp: shown != null && landed == 0);
        shown = amount;
    }
}
