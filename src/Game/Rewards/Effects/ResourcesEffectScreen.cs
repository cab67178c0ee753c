using KX;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>An overlay for resources that fly to their counters. It doesn't block the windows below.</summary>
public sealed class ResourcesEffectScreen : LayoutWindow
{
    /// <summary>Seconds for which a temporary counter stays after everything has landed.</summary>
    private const float TimeToRead = 0.8f;

    private int value;
    private ResourceEffectItem item;
    private WindowComponent? from;
    private ResourceTargetHandler? to;
    private Action? callback, callbackEach;

    /// <summary>The number of flights that need this window: its own, and those that use its counters.</summary>
    private int users = 1;

    public ResourcesEffectScreen() => isOverlay = letsPointerThrough = showsAtOnce = blocksQueue = true;

    /// <param name="from">The component from which the resource flies; null for the middle of the screen.</param>
    /// <param name="to">The target; null for the counter of the resource.</param>
    /// <param name="callbackEach">Called for each icon that lands.</param>
    public void OnParametersPass(int value, ResourceEffectItem item, WindowComponent? from, ResourceTargetHandler? to, Action? callback,
        Action? callbackEach)
    {
        this.value = value;
        this.item = item;
        this.from = from;
        this.to = to;
        this.callback = callback;
        this.callbackEach = callbackEach;
    }

    /// <summary>No component reacts to the pointer, because the counters in this window are only for display.</summary>
    protected override bool partsTakePointer => false;

    public override void OnWindowLayoutComplete()
    {
        base.OnWindowLayoutComplete();
        var start = from is { IsDestroyed: false, window: not null } ? from.placeOnStage.center : size / 2;
        Get<ResourcesComponent>()!.SetInfo(value, item, start, to, OnDone, callbackEach);
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        Get<ResourcesComponent>()!.End(); // because all windows may be closed before everything has landed
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Root(new ResourcesPanelModule().Align(Align.End, Align.Start).Margin(Theme.screenMargin)); // used if no other window has counters
        ui.Root(new ResourcesComponent());
    }

    /// <summary>
    /// Keeps this window open at least until the window of the other flight begins to hide, because that flight uses the counters of this window.
    /// </summary>
    internal void StayFor(ResourcesEffectScreen other) => other.WhileShown(() => users++, Leave);

    private void OnDone()
    {
        Coroutines.RunWaitSeconds(Leave, TimeToRead);
        callback?.Invoke();
    }

    private void Leave()
    {
        if (--users == 0 && !IsDestroyed) Hide();
    }
}
