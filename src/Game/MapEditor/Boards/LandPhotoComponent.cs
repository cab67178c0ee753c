using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Views.Ground;

namespace VL2.MapEditor.Boards;

/// <summary>A land on paper. It is painted larger than it is shown, since it is there to be kept.</summary>
internal sealed class LandPhotoComponent : WindowComponent
{
    private const float Paper = 6, Radius = 6;

    /// <summary>That of the picture, in pixels, whatever the screen is like.</summary>
    private static readonly Vector2 whole = new(1920, 1080);

    private readonly Pictures pictures;
    private readonly MapState state;
    private Target? image;

    public LandPhotoComponent(Pictures pictures, MapState state, float width)
    {
        (this.pictures, this.state) = (pictures, state);
        this.Size(width, (width - 2 * Paper) * whole.y / whole.x + 2 * Paper);
        this.Align(Align.Center, Align.Center);
    }

    public bool hasBuildings
    {
        get;
        set
        {
            field = value;
            Forget();
        }
    } = true;

    public override string description => "photo";

    /// <summary>None before it has been seen.</summary>
    public Photo? Develop() => image is { isEmpty: false } ? image.Develop() : null;

    protected override void Draw(Painter painter)
    {
        if (image is not { isEmpty: false }) Paint(painter);
        var paper = new Rect(0, 0, size.x, size.y);
        painter.Fill(paper, Color.white, Radius);
        painter.Draw(image!, paper.Inset(Paper), Color.white);
        painter.Stroke(paper, Theme.outline, Theme.line, Radius);
    }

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
