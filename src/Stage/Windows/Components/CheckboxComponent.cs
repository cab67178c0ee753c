using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A switch with two positions and a text beside it.</summary>
public class CheckboxComponent : ButtonComponent
{
    private const float Box = 44;
    private const float LockedAlpha = 0.75f;

    private static readonly HollowSurface hollow = new(Theme.hollow, Theme.slotRadius);
    private Spring mark = new(0);
    private Action<bool>? changed;

    public CheckboxComponent()
    {
        kind = ButtonKind.Bare;
        padding = (Box, 0, 0, 0);
        layout = StackLayout.instance;
        label.role = TextRole.Body;
        label.textAlign = TextAlign.Left;
        box.minimum = new(Box, Box);
    }

    public bool value { get; private set; }

    public override string? description => $"checkbox \"{label.text}\" {(value ? "on" : "off")}";

    public void SetCallback(Action<bool>? callback) => changed = callback;

    public override void SetEnabledState(bool state)
    {
        base.SetEnabledState(state);
        label.alpha = state ? 1 : LockedAlpha;
    }

    /// <summary>Sets the value without calling the callback.</summary>
    public void SetWithoutNotify(bool value)
    {
        this.value = value;
        mark.target = value ? 1 : 0;
    }

    public void SetValue(bool value)
    {
        SetWithoutNotify(value);
        changed?.Invoke(value);
    }

    public override bool OnClick()
    {
        if (!base.OnClick()) return false;
        SetValue(!value);
        return true;
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        mark.Finish();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        mark.Step(Frame.UnscaledDeltaTime, Theme.stiffness, Theme.damping);
    }

    protected override void Draw(Painter painter)
    {
        var place = new Rect(0, (size.y - Box) / 2, Box, Box);
        painter.Draw(hollow, place, Color.white.WithAlpha(label.alpha));
        if (mark.value <= 0.01f) return;
        var half = Box * 0.42f * mark.value;
        painter.Draw(painter.pictures.Get("icon/check"), new(place.center.x - half, place.center.y - half, 2 * half, 2 * half),
            Color.white, Color.white, interactable ? ColorMode.Normal : ColorMode.Grey);
    }
}
