using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Explains the "?" on the sign of a building as soon as the mouse rests on it. Signs belong to the land, so they hear nothing of the mouse.
/// </summary>
internal sealed class SecretTipComponent : WindowComponent
{
    private const float Delay = 0.6f;

    private readonly GameplayComponent gameplay;
    private GameplayHUDComponent? sign;
    private TipWindow? tip;
    private float pointedAtFor;

    public SecretTipComponent(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        WhileShown(() => WindowInput.PointerUp += OnOrder, () => WindowInput.PointerUp -= OnOrder);
    }

    /// <summary>The tip stands beside this part, which therefore lies over the sign.</summary>
    public override void Arrange(Rect place) => base.Arrange(sign?.place ?? default);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var found = FindSign();
        if (found != sign)
        {
            sign = found;
            HideFor(0);
            InvalidateLayout();
        }
        pointedAtFor += elapsed;
        if (sign != null && pointedAtFor > Delay)
            tip ??= Tips.Show<WordsWindow>(this, onParametersPass: shown => shown.OnParametersPass("Sight|Secret"));
    }

    /// <summary>Hides the tip: whoever has sent soldiers there wants to see what they do, until the mouse comes to another sign.</summary>
    private void OnOrder(PointerEvent release) => HideFor(float.PositiveInfinity);

    private void HideFor(float seconds)
    {
        tip?.Hide();
        (tip, pointedAtFor) = (null, -seconds);
    }

    private GameplayHUDComponent? FindSign()
    {
        if (!gameplay.isPointedAt || LastDevice.current != InputDevice.Mouse) return null;
        foreach (var point in gameplay.points)
            if (point.hud.isSecret && point.hud.place.Contains(Pointers.mouse)) return point.hud;
        return null;
    }
}
