using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>An icon on the map that has a tooltip.</summary>
internal interface IMapIcon
{
    /// <summary>The area of the icon on the screen; null while there is nothing to explain.</summary>
    Rect? explainedPlace { get; }

    /// <summary>Shows the tooltip next to an element that covers the icon.</summary>
    TipWindow? Explain(WindowObject source);
}

/// <summary>
/// Shows the tooltip of an <see cref="IMapIcon"/> when the mouse rests on the icon, or a finger is held there. The icons themselves accept no input,
/// so that presses on them reach the match.
/// </summary>
internal sealed class MapIconTooltips : WindowComponent
{
    private const float Delay = 0.6f;

    /// <summary>Seconds after which the tooltip disappears, because it covers a part of the map.</summary>
    private const float ReadingTime = 8;

    private readonly GameplayComponent gameplay;
    private IMapIcon? icon;
    private TipWindow? tip;
    private float pointedAtFor;

    public MapIconTooltips(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        WhileShown(() => WindowInput.PointerUp += OnOrder, () => WindowInput.PointerUp -= OnOrder);
    }

    /// <summary>Places this component over the icon, because the tooltip appears next to this component.</summary>
    public override void Arrange(Rect bounds) => base.Arrange(icon?.explainedPlace ?? default);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Utilities.Set(ref icon, FindIcon()))
        {
            HideFor(0);
            InvalidateLayout();
        }
        pointedAtFor += elapsed;
        if (pointedAtFor > Delay + ReadingTime) HideFor(float.PositiveInfinity);
        else if (pointedAtFor > Delay) tip ??= icon?.Explain(this);
    }

    /// <summary>
    /// Hides the tooltip after each click, so that the player can see the effect of an order. It stays hidden until the pointer has left the icon.
    /// </summary>
    private void OnOrder(PointerEvent release) => HideFor(float.PositiveInfinity);

    private void HideFor(float seconds)
    {
        tip?.Hide();
        (tip, pointedAtFor) = (null, -seconds);
    }

    private IMapIcon? FindIcon()
    {
        if (FindPointedAt() is not { } position) return null;
        var signs = gameplay.layers.signs.Children;
        for (var i = signs.Count - 1; i >= 0; i--) // in each frame, so without allocations
            if (signs[i] is IMapIcon icon && icon.explainedPlace?.Contains(position) == true) return icon;
        return null;
    }

    /// <summary>The position of the mouse or of a single finger, if it points at the map; null otherwise.</summary>
    private Vector2? FindPointedAt() => LastInputDevice.current switch
    {
        InputDevice.Mouse when gameplay.isPointedAt => Pointers.mouse,
        InputDevice.Touch when Pointers.touches is [var finger] && WindowInput.FindAt(finger.position) == gameplay => finger.position,
        _ => null,
    };
}
