namespace VL2.UI.Popups;

/// <summary>
/// Says that the server doesn't answer: with a small sign over everything that goes on, or as a lock before what can't go on.
/// </summary>
public sealed partial class NoInternetScreen : Container
{
    private bool locked;

    public void OnParametersPass(bool locked)
    {
        this.locked = locked;
        isOverlay = letsPointerThrough = !locked;
    }
}
