using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.UI.Components;

namespace VL2.Films;

/// <summary>A picture from the beginning of a film.</summary>
internal sealed class StillComponent : FramedViewComponent
{
    /// <summary>Of the first shot: by then everybody is there.</summary>
    private const float Moment = 0.4f;

    private Pictures? pictures;
    private Film? film;

    public override string? description => film == null ? null : "film";

    protected override bool isReady => film != null;

    public void SetFilm(Pictures pictures, Film film)
    {
        (this.pictures, this.film) = (pictures, film);
        Renew(atOnce: false);
    }

    protected override Camera CreateView(Vector2 size)
    {
        var shot = film!.shots[0];
        var view = new ShotView(pictures!, shot) { size = size };
        view.Show(shot.seconds * Moment);
        return view;
    }
}
