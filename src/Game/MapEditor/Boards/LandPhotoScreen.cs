/*
 * Shows a painted picture of a land in a popup and saves it under the land's title. The pictures
 * and the land must be passed in before the layout is built, since the photo and heading are made
 * from them. Toggling the checkbox makes the photo drop its image, so that the next draw paints
 * the other version.
 */
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.MapEditor.Boards;

/// <summary>A picture of a land for its maker, with its buildings or as the land is without them.</summary>
public sealed class LandPhotoScreen : Container
{
    private const float Width = 800, PhotoHeight = 400;

    private Pictures pictures = null!;
    private MapState land = null!;
    private LandPhotoComponent photo = null!;
    private CheckboxComponent buildings = null!;
    private ButtonComponent save = null!;

    private string title => Localization.Get(land.header.GetTitle());

    public void OnParametersPass(Pictures pictures, MapState land) => (this.pictures, this.land) = (pictures, land);

    public override void OnInit()
    {
        base.OnInit();
        // Matches the photo, whose hasBuildings starts as true.
        buildings.SetSilently(true);
        buildings.SetCallback(isOn =>
        {
            photo.hasBuildings = isOn;
            // A successful save disables the button until the checkbox changes the picture.
            save.SetEnabledState(true);
        });
        save.SetCallback(Save);
    }

    protected override void BuildLayout(Ui ui)
    {
        photo = new LandPhotoComponent(pictures, land, PhotoHeight);
        buildings = ui.Checkbox("Editor|WithBuildings");
        save = ui.NextButton("Photo|Save", "icon/down");
        ui.Popup(Width, ui.Text(title, TextRole.Heading), photo, ui.Centered([new BackButtonComponent(), buildings, save]));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Both can be kept: each has a name of its own.</summary>
    private void Save()
    {
        // Drops characters that file names can't have: "North/South" becomes "NorthSouth".
        var name = string.Concat(title.Split(Path.GetInvalidFileNameChars()));
        // Develop returns null until the photo has been drawn; then, as after a failed save, the
        // button stays enabled.
        if (photo.Develop() is { } picture && PhotoFile.Save(picture, photo.hasBuildings ? name : $"{name} ({Localization.Get("Editor|Bare")})"))
            save.SetDisabled();
    }
}
