using KX;
using Stage.Drawing;
using VL2.UI.Components;
using VL2.Views.Ground;

namespace VL2.MapEditor.Boards;

/// <summary>A land on paper. It is painted larger than it is shown, since it is there to be kept.</summary>
internal sealed class LandPhotoComponent : PaperComponent
{
    /// <summary>That of the picture, in pixels, whatever the screen is like.</summary>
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

    /// <summary>None before it has been seen.</summary>
    public Photo? Develop() => image is { isEmpty: false } ? image.Develop() : null;

    protected override void Draw(Painter painter)
    {
        if (image is not { isEmpty: false }) Paint(painter);
        base.Draw(painter);
    }

    protected override void DrawPicture(Painter painter, Rect place) => painter.Draw(image!, place, Color.white);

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
