using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>An icon on the land that can explain itself.</summary>
internal interface ILandSign
{
    /// <summary>The area of the icon on the screen; null while there is nothing to explain.</summary>
    Rect? explainedPlace { get; }

    /// <summary>Shows the tooltip next to an element that covers the icon.</summary>
    TipWindow? Explain(WindowObject source);
}

/// <summary>
/// Shows tooltips for the icons at buildings when the mouse rests on one, or a finger is held there: for the "?" of a hidden number, and for the
/// round icons of active cards. These icons belong to the land and accept no input themselves, so each press on them reaches the match.
/// </summary>
internal sealed class LandSignReader : WindowComponent
{
    private const float Delay = 0.6f;

    /// <summary>Seconds after which the tooltip disappears. It covers the land, and the mouse may only have been left there.</summary>
    private const float ReadingTime = 8;

    private readonly GameplayComponent gameplay;
    private ILandSign? sign;
    private TipWindow? tip;
    private float pointedAtFor;

    public LandSignReader(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        WhileShown(() => WindowInput.PointerUp += OnOrder, () => WindowInput.PointerUp -= OnOrder);
    }

    /// <summary>The tooltip is placed next to this component, which therefore covers the icon.</summary>
    public override void Arrange(Rect place) => base.Arrange(sign?.explainedPlace ?? default);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Utilities.Set(ref sign, FindSign()))
        {
            HideFor(0);
            InvalidateLayout();
        }
        pointedAtFor += elapsed;
        if (pointedAtFor > Delay + ReadingTime) HideFor(float.PositiveInfinity);
        else if (pointedAtFor > Delay) tip ??= sign?.Explain(this);
    }

    /// <summary>Hides the tooltip after an order, so that the player can see its effect. It comes back only at another icon.</summary>
    private void OnOrder(PointerEvent release) => HideFor(float.PositiveInfinity);

    private void HideFor(float seconds)
    {
        tip?.Hide();
        (tip, pointedAtFor) = (null, -seconds);
    }

    private ILandSign? FindSign()
    {
        if (FindPointedAt() is not { } place) return null;
        var signs = gameplay.layers.signs.Children;
        for (var i = signs.Count - 1; i >= 0; i--) // in each frame, so without allocations
            if (signs[i] is ILandSign sign && sign.explainedPlace?.Contains(place) == true) return sign;
        return null;
    }

    /// <summary>The position where the mouse or a single finger rests on the land.</summary>
    private Vector2? FindPointedAt() => LastDevice.current switch
    {
        InputDevice.Mouse when gameplay.isPointedAt => Pointers.mouse,
        InputDevice.Touch when Pointers.touches is [var finger] && WindowInput.FindAt(finger.position) == gameplay => finger.position,
        _ => null,
    };
}
