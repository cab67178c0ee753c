namespace VL2.UI.Popups;

/// <summary>
/// Says that the server doesn't answer: with a small sign over everything that goes on, or as a lock before what can't go on.
/// </summary>
public sealed partial class NoInternetScreen : Container
{
    private bool locked;
    private Action? leave;

    /// <param name="leave">Closes what can't go on, since the server may stay away for long.</param>
    public void OnParametersPass(bool locked, Action? leave = null)
    {
        (this.locked, this.leave) = (locked, leave);
        isOverlay = letsPointerThrough = !locked;
    }
}
