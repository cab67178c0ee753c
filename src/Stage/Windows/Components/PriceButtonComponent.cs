using KX.Content;

namespace Stage.Windows.Components;

/// <summary>A button that says what a press costs.</summary>
public class PriceButtonComponent : ButtonComponent
{
    /// <summary>Shows a price. One that can't be paid is written in red; whether it may be pressed is another matter.</summary>
    public void SetPrice(PictureId currency, double amount, bool isAffordable = true)
    {
        SetIcon(currency);
        label.SetValue(amount);
        SetLabelColor(ButtonState.Normal, isAffordable ? null : Theme.tooDear);
    }
}
