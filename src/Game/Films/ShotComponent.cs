using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.UI.Components;

namespace VL2.Films;

/// <summary>A framed shot that is played in a loop.</summary>
internal sealed class ShotComponent : WindowComponent
{
    private const float Border = 5, Radius = 16;

    private ShotView? view;
    private Shot? shot;
    private float time;

    public override string? description => shot == null ? null : "film";

    public void SetShot(Pictures pictures, Shot shot)
    {
        view?.Destroy();
        (this.shot, time) = (shot, 0);
        view = Add(new ShotView(pictures, shot));
    }

    protected override void ArrangeParts()
    {
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (shot != null && !LastInputDevice.isIdle) time = (time + elapsed) % shot.seconds;
    }

    protected override void DrawChildren(Painter painter)
    {
        if (view == null || size.x <= 0 || size.y <= 0) return;
        var middleOfBorder = rect.Inset(Border / 2);
        painter.PushClip(middleOfBorder, Radius);
        view.size = size;
        view.Show(time);
        view.DrawTree(painter);
        painter.PopClip();
        painter.Stroke(middleOfBorder, Theme.outline, Border, Radius);
    }
}

/// <summary>A static picture of a shot.</summary>
internal sealed class StillComponent : FramedViewComponent
{
    /// <summary>
    /// The moment of the shot that the picture shows, as a share of the shot's duration. Earlier, some actors may not have appeared yet.
    /// </summary>
    private const float Moment = 0.4f;

    private Pictures? pictures;
    private Shot? shot;

    public override string? description => shot == null ? null : "film";

    protected override bool isReady => shot != null;

    public void SetShot(Pictures pictures, Shot shot)
    {
        if (this.shot == shot) return;
        (this.pictures, this.shot) = (pictures, shot);
        Redraw(atOnce: false, keepsImage: true); // keeps the old picture until the new one is ready
    }

    protected override Camera CreateView(Vector2 size)
    {
        var view = new ShotView(pictures!, shot!) { size = size };
        view.Show(shot!.seconds * Moment);
        return view;
    }
}
