using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>A sign that belongs to the land, and can say what it means.</summary>
internal interface ILandSign
{
    /// <summary>Where the sign is on the screen; none while there is nothing to say about it.</summary>
    Rect? explainedPlace { get; }

    /// <summary>Shows the words beside something that lies over the sign.</summary>
    TipWindow? Explain(WindowObject source);
}

/// <summary>
/// Explains the signs beside buildings as soon as the mouse rests on one, or a finger is held there: the "?" of a number that is secret, and the
/// round sign of a card that works there. They belong to the land, so they hear nothing themselves, and each press on them reaches the match.
/// </summary>
internal sealed class LandSignReader : WindowComponent
{
    private const float Delay = 0.6f;

    /// <summary>Seconds after which all words are read. The mouse may only have been left there, and they lie over the land.</summary>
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

    /// <summary>The tip stands beside this part, which therefore lies over the sign.</summary>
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

    /// <summary>Hides the tip: whoever has sent soldiers there wants to see what they do, until the mouse comes to another sign.</summary>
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
        for (var i = signs.Count - 1; i >= 0; i--) // in each frame, so without garbage
            if (signs[i] is ILandSign sign && sign.explainedPlace?.Contains(place) == true) return sign;
        return null;
    }

    /// <summary>The place of the land on which the mouse or a single finger rests.</summary>
    private Vector2? FindPointedAt() => LastDevice.current switch
    {
        InputDevice.Mouse when gameplay.isPointedAt => Pointers.mouse,
        InputDevice.Touch when Pointers.touches is [var finger] && WindowInput.FindAt(finger.position) == gameplay => finger.position,
        _ => null,
    };
}
