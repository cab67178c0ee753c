using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A slider to choose a number.</summary>
public class SliderComponent : WindowComponent
{
    private const float Knob = 44;
    private const float BarHeight = 22;

    private readonly HollowSurface trough = new(Theme.hollow, BarHeight / 2);
    private readonly BarFillSurface filling = new(Theme.accent, BarHeight / 2 - 4);
    private readonly ButtonSurface knob = new(Theme.parchment, Knob / 2, false);
    private readonly ButtonSurface lockedKnob = new(Theme.disabled, Knob / 2, false);
    private Action<float>? changed;
    private bool isHeld;

    public SliderComponent() => box.minimum = new(140, Knob + 4);

    public float minimum { get; private set; }
    public float maximum { get; private set; } = 1;

    /// <summary>Whether only whole numbers can be chosen.</summary>
    public bool wholeSteps { get; private set; }

    public float value { get; private set; }

    public bool interactable { get; set; } = true;

    /// <summary>From 0 at the minimum to 1 at the maximum.</summary>
    public float normalizedValue => maximum > minimum ? (value - minimum) / (maximum - minimum) : 0;

    public override bool takesPointer => true;
    public override bool isSelectable => interactable;
    public override string? description => $"slider {value}";

    public void SetRange(float minimum, float maximum, bool wholeSteps)
    {
        (this.minimum, this.maximum, this.wholeSteps) = (minimum, maximum, wholeSteps);
        SetWithoutNotify(value);
    }

    public void SetCallback(Action<float>? callback) => changed = callback;

    /// <summary>Sets the value without calling the callback.</summary>
    public void SetWithoutNotify(float value)
        => this.value = Math.Clamp(wholeSteps ? MathF.Round(value, MidpointRounding.AwayFromZero) : value, minimum, maximum);

    public void SetNormalized(float value) => SetValue(minimum + value * (maximum - minimum));

    /// <summary>Sets the value and calls the callback if it has changed.</summary>
    public void SetValue(float value)
    {
        var before = this.value;
        SetWithoutNotify(value);
        if (this.value != before) changed?.Invoke(this.value);
    }

    public override bool OnPointerDown(PointerEvent press)
    {
        if (!interactable || press.button != 0) return false;
        isHeld = true;
        if (!wholeSteps) Sound.Play(Theme.pressSound);
        if (press.pointer == 0) Follow(press);
        return true;
    }

    public override void OnPointerMoved(PointerEvent move)
    {
        if (isHeld && move.pointer == 0) Follow(move);
    }

    /// <summary>
    /// A tap with a finger sets the value only when the finger is lifted, because until then the finger could also start to scroll a list around the
    /// slider.
    /// </summary>
    public override void OnPointerUp(PointerEvent release)
    {
        if (isHeld && release.pointer > 0) Follow(release);
        Release();
    }

    public override void OnPointerCancelled(PointerEvent press) => Release();

    /// <summary>
    /// Handles the drag itself, so that a list around the slider doesn't scroll. Only a finger that moves up or down scrolls the list.
    /// </summary>
    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        var way = move.position - press.position;
        if (press.pointer > 0 && MathF.Abs(way.y) > MathF.Abs(way.x)) Release();
        return isHeld;
    }

    public override void OnDragged(PointerEvent move) => Follow(move);
    public override void OnDragEnd(PointerEvent release) => Release();

    public override bool usesLeftRight => interactable;

    /// <summary>Left and right change the value instead of moving the selection.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (!interactable || key is not (Key.Left or Key.Right)) return false;
        SetValue(value + (key == Key.Left ? -1 : 1) * (wholeSteps ? 1 : (maximum - minimum) / 10));
        Sound.Play(Theme.pressSound);
        return true;
    }

    protected override void Draw(Painter painter)
    {
        var bar = new Rect(0, (size.y - BarHeight) / 2, size.x, BarHeight);
        painter.Draw(trough, bar, Color.white);
        var center = Knob / 2 + normalizedValue * (size.x - Knob);
        painter.PushClip(bar.Inset(4) with { width = center }, BarHeight / 2 - 4);
        painter.Draw(filling, bar.Inset(4), Color.white);
        painter.PopClip();
        var place = new Rect(center - Knob / 2, (size.y - Knob) / 2, Knob, Knob).Inset(isHeld ? -3 : 0);
        painter.Draw(interactable ? knob : lockedKnob, place, Color.white);
    }

    /// <summary>
    /// Sets the value that matches the pointer's position. On sliders with whole steps, each change plays a sound. In the settings, players thus hear
    /// the volume that they have just set.
    /// </summary>
    private void Follow(PointerEvent at)
    {
        var before = value;
        SetNormalized(Math.Clamp((ToLocal(at.position).x - Knob / 2) / (size.x - Knob), 0, 1));
        if (wholeSteps && value != before) Sound.Play(Theme.pressSound);
    }

    private void Release() => isHeld = false;
}
