namespace VL2.UI.Popups;

/// <summary>Makes the player wait until its caller has finished its work.</summary>
public sealed partial class LoaderScreen : Container
{
    public void Close() => HideAndEnd();
}
