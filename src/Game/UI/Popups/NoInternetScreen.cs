using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.UI.Components;

namespace VL2.UI.Popups;

/// <summary>Shows that the server doesn't respond, either with a small icon or with a popup that blocks the screen below.</summary>
public sealed class NoInternetScreen : Container
{
    private const float PictureSize = 180, SignSize = 40;

    /// <summary>The distance of the icon from the top, where it covers nothing important.</summary>
    private const float SignFromTop = 76;

    private bool locked;
    private Action? leave;

    /// <param name="leave">Closes the blocked screen; null to show no button for this.</param>
    public void OnParametersPass(bool locked, Action? leave = null)
    {
        (this.locked, this.leave) = (locked, leave);
        isOverlay = letsPointerThrough = !locked;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        if (!locked)
        {
            ui.Root(ui.Image("icon/offline").Size(SignSize, SignSize).Align(Align.Start, Align.Start).Margin((4, SignFromTop, 0, 0)));
            return;
        }
        var back = new BackButtonComponent { active = leave != null };
        back.SetCallback(leave);
        ui.Popup(560, ui.Image("waiting/rope").Size(PictureSize, PictureSize), ui.Text("NoInternet|Text"), ui.Centered(back));
        ui.Module(new BackgroundCloseable { enabled = leave == null });
    }
}
