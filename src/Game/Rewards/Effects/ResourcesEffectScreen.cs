using KX;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Lies over everything while something flies to its counter. Nothing below it hears or waits.</summary>
public sealed class ResourcesEffectScreen : LayoutWindow
{
    /// <summary>Seconds to read a counter that is only there for this.</summary>
    private const float TimeToRead = 0.8f;

    private int value;
    private ResourceEffectItem item;
    private WindowComponent? from;
    private ResourceTargetHandler? to;
    private Action? callback, callbackEach;

    /// <summary>How many flights need the counters here, this one included.</summary>
    private int users = 1;

    public ResourcesEffectScreen() => isOverlay = letsPointerThrough = showsAtOnce = comesFirst = true;

    /// <param name="from">The part from which the resource comes; without one it comes from the middle of the screen.</param>
    /// <param name="to">The place where it lands; without one it lands on its counter.</param>
    /// <param name="callbackEach">Called for each picture that lands.</param>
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

    /// <summary>No part takes the pointer, since the counter here is only for looking at.</summary>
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
        Get<ResourcesComponent>()!.End(); // all windows may be closed under way
    }

    protected override void BuildLayout(Ui ui)
    {
        ui.Root(new ResourcesPanelModule().Align(Align.End, Align.Start).Margin(Theme.screenMargin)); // where no window has counters
        ui.Root(new ResourcesComponent());
    }

    /// <summary>Keeps the counters here at least until another flight begins to hide.</summary>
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
