using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.UI.Components;

namespace VL2.Films;

/// <summary>A picture of a shot.</summary>
internal sealed class StillComponent : FramedViewComponent
{
    /// <summary>By then everybody is there.</summary>
    private const float Moment = 0.4f;

    private Pictures? pictures;
    private Shot? shot;

    public override string? description => shot == null ? null : "film";

    protected override bool isReady => shot != null;

    public void SetShot(Pictures pictures, Shot shot)
    {
        if (this.shot == shot) return;
        (this.pictures, this.shot) = (pictures, shot);
        Renew(atOnce: false);
    }

    protected override Camera CreateView(Vector2 size)
    {
        var view = new ShotView(pictures!, shot!) { size = size };
        view.Show(shot!.seconds * Moment);
        return view;
    }
}
