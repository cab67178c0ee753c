using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views.Ground;

namespace VL2.MapEditor.Panels;

/// <summary>Shows a picture of the player's map, with or without buildings, and can save it as a file.</summary>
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
        buildings.SetWithoutNotify(true);
        buildings.SetCallback(isOn =>
        {
            photo.hasBuildings = isOn;
            save.SetEnabledState(true);
        });
        save.SetCallback(Save);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        photo = new LandPhotoComponent(pictures, land, PhotoHeight);
        buildings = ui.Checkbox("Editor|WithBuildings");
        save = ui.NextButton("Photo|Save", "icon/down");
        ui.Popup(Width, ui.Text(title, TextRole.Heading), photo, ui.Centered([new BackButtonComponent(), buildings, save]));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Saves the current picture. The versions with and without buildings have different file names.</summary>
    private void Save()
    {
        var name = string.Concat(title.Split(Path.GetInvalidFileNameChars()));
        if (photo.ToPhoto() is { } picture && PhotoSaver.Save(picture, photo.hasBuildings ? name : $"{name} ({Localization.Get("Editor|Bare")})"))
            save.SetDisabled();
    }
}

/// <summary>A picture of the map on paper. It is rendered at the full resolution of the saved file, although it is shown smaller here.</summary>
internal sealed class LandPhotoComponent : PaperComponent
{
    /// <summary>The size of the saved picture in pixels, independent of the screen.</summary>
    private static readonly Vector2 whole = new(1920, 1080);

    private readonly Pictures pictures;
    private readonly MapState state;
    private Target? image;

    public LandPhotoComponent(Pictures pictures, MapState state, float height) : base(whole, height)
        => (this.pictures, this.state) = (pictures, state);

    public bool hasBuildings
    {
        get;
        set
        {
            field = value;
            Forget();
        }
    } = true;

    /// <summary>Returns the picture as a photo; null if it hasn't been painted yet.</summary>
    public Photo? ToPhoto() => image is { isEmpty: false } ? image.ToPhoto() : null;

    protected override void Draw(Painter painter)
    {
        if (image is not { isEmpty: false }) Paint(painter);
        base.Draw(painter);
    }

    protected override void DrawPicture(Painter painter, Rect bounds) => painter.Draw(image!, bounds, Color.white);

    protected override void OnDestroyed()
    {
        Forget();
        base.OnDestroyed();
    }

    private void Paint(Painter painter)
    {
        Forget();
        var view = Add(hasBuildings ? new MapPicture(pictures, state.header) : new MapCamera(pictures, state.header, state.map));
        if (!hasBuildings) view.world.Add(new Outskirts(view));
        view.Fit(whole);
        painter.BeginTarget(image = new(whole, 1 / painter.zoom));
        view.DrawTree(painter);
        painter.EndTarget();
        view.DestroyNow();
    }

    private void Forget()
    {
        image?.Dispose();
        image = null;
    }
}
