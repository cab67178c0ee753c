using Stage.Input;

namespace Stage.Windows.Components;

/// <summary>Shows a panel below or above another part of the window. A press outside the panel closes it.</summary>
internal sealed class OverlayComponent : WindowComponent
{
    private readonly WindowObject anchor;
    private readonly PanelComponent panel;

    public OverlayComponent(WindowObject anchor, PanelComponent panel)
    {
        (this.anchor, this.panel) = (anchor, panel);
        Add(panel);
        panel.motion.Appear();
    }

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press)
    {
        Close();
        return true;
    }

    /// <summary>Keeps the selection within its panel.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key == Key.Escape) Close();
        else if (key is Key.Up or Key.Down) SelectNext(key == Key.Up ? -1 : 1);
        return key != Key.Enter;
    }

    /// <summary>Closes the panel and selects the part next to which it was shown.</summary>
    public void Close()
    {
        if (!isVisible) return;
        WindowInput.Select(anchor);
        Hide(Appearance.Animated, Destroy);
    }

    private void SelectNext(int step)
    {
        var choices = panel.FindAllInChildren<ButtonComponent>().ToList();
        var now = choices.FindIndex(choice => choice == WindowInput.Selected);
        WindowInput.Select(choices[Math.Clamp(now + step, 0, choices.Count - 1)]);
    }

    /// <summary>Places the panel below its anchor. If it doesn't fit there and there is more space above, places it above.</summary>
    protected override void ArrangeParts()
    {
        var corner = ToLocal(anchor.worldTransform.Apply(default));
        var below = corner.y + anchor.size.y;
        var (roomAbove, roomBelow) = (corner.y - Theme.smallGap, size.y - below - Theme.smallGap);
        var wanted = panel.GetDesiredSize(new(anchor.size.x, size.y)).y;
        var isAbove = wanted > roomBelow && roomAbove > roomBelow;
        var height = MathF.Min(wanted, isAbove ? roomAbove : roomBelow);
        panel.Arrange(new(corner.x, isAbove ? corner.y - height : below, anchor.size.x, height));
    }
}
