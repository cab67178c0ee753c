using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.UI.Components;

/// <summary>
/// A static picture of a scene, with a border. If a screen contains several such pictures, each is rendered in a different frame, so that the screen
/// opens without a delay.
/// </summary>
public abstract class FramedViewComponent : WindowComponent
{
    private const float Border = 5, Radius = 16;

    /// <summary>The number of the frame after which the next view may be rendered.</summary>
    private static int lastTurn;

    private Target? image;

    /// <summary>Whether the view is rendered immediately, and otherwise whether it may be rendered in this frame.</summary>
    private bool isImmediate, hasTurn;

    /// <summary>Whether the image is out of date.</summary>
    private bool isOutdated;

    /// <summary>Whether the content is available.</summary>
    protected abstract bool isReady { get; }

    /// <summary>Whether no image exists yet.</summary>
    protected bool isBlank => image == null;

    private bool isSharp => image is { isEmpty: false } && image.size == size && !isOutdated;

    /// <summary>Creates the camera, which is destroyed after rendering.</summary>
    protected abstract Camera CreateView(Vector2 size);

    /// <param name="atOnce">Whether to render immediately. That is suitable for the only view of a screen.</param>
    /// <param name="keepsImage">Whether the old image stays visible until the new one is ready, to avoid an empty frame.</param>
    protected void Redraw(bool atOnce, bool keepsImage = false)
    {
        (isImmediate, hasTurn) = (atOnce, false);
        if (!atOnce) lastTurn = Frame.Number + 1; // not in this frame or the next, because opening a screen already takes time
        if (keepsImage) isOutdated = true;
        else Forget();
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (!isReady || isSharp || isImmediate || hasTurn || lastTurn >= Frame.Number) return;
        hasTurn = true;
        lastTurn = Frame.Number;
        if (image == null) motion.Appear();
    }

    protected override void Draw(Painter painter)
    {
        if (hasTurn || (isImmediate && isReady && !isSharp)) Paint(painter);
        if (image != null) painter.Draw(image, rect, Color.white);
    }

    protected override void OnDestroyed()
    {
        Forget();
        base.OnDestroyed();
    }

    private void Paint(Painter painter)
    {
        Forget();
        hasTurn = false; // reset first, so that an exception while drawing isn't repeated in every frame
        var view = Add(CreateView(size));
        image = new Target(size);
        painter.BeginTarget(image);
        try
        {
            DrawFramed(painter, view);
        }
        finally
        {
            painter.EndTarget();
            view.DestroyNow();
        }
    }

    /// <summary>Draws the view with round corners and a border. They are part of the image, because clipping in every frame would be slow.</summary>
    private void DrawFramed(Painter painter, Camera view)
    {
        var middleOfBorder = rect.Inset(Border / 2); // clips in the middle of the border, so that no content is visible outside
        painter.PushClip(middleOfBorder, Radius);
        view.DrawTree(painter);
        painter.PopClip();
        painter.Stroke(middleOfBorder, Theme.outline, Border, Radius);
    }

    private void Forget()
    {
        image?.Dispose();
        image = null;
        isOutdated = false;
    }
}
