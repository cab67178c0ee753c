using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.UI.Components;

/// <summary>
/// A look into a world, in a frame. It is painted once for each size, so it is always sharp. Where many are shown they take turns, one in each
/// frame, so that the screen opens at once.
/// </summary>
public abstract class FramedViewComponent : WindowComponent
{
    private const float Border = 5, Radius = 16;

    /// <summary>The frame in which any view was painted last.</summary>
    private static int lastTurn;

    private Target? image;

    /// <summary>Whether it takes no turns. Otherwise it may paint once it has one.</summary>
    private bool isAlone, hasTurn;

    /// <summary>Whether the image still shows how it was before.</summary>
    private bool isOld;

    /// <summary>Whether there is something to be seen.</summary>
    protected abstract bool isReady { get; }

    /// <summary>Whether nothing is in view yet.</summary>
    protected bool isBlank => image == null;

    private bool isSharp => image is { isEmpty: false } && image.size == size && !isOld;

    /// <summary>Makes the view, which is destroyed as soon as it is painted.</summary>
    protected abstract Camera CreateView(Vector2 size);

    /// <param name="atOnce">Whether the view takes no turn: the only one of a screen comes into view together with it.</param>
    /// <param name="keepsImage">Whether that of before stays in view until the next one is painted, or else there would be an empty frame.</param>
    protected void Renew(bool atOnce, bool keepsImage = false)
    {
        (isAlone, hasTurn) = (atOnce, false);
        if (!atOnce) lastTurn = Frame.Number + 1; // the frame that opens a screen has enough to do
        if (keepsImage) isOld = true;
        else Forget();
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (!isReady || isSharp || isAlone || hasTurn || lastTurn >= Frame.Number) return;
        hasTurn = true;
        lastTurn = Frame.Number;
        if (image == null) motion.Appear();
    }

    protected override void Draw(Painter painter)
    {
        if (hasTurn || (isAlone && isReady && !isSharp)) Paint(painter);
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
        hasTurn = false; // also if something goes wrong: or each frame would end here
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

    /// <summary>Draws the view with its frame, which is a part of the image: round corners are dear to cut out anew in every frame.</summary>
    private void DrawFramed(Painter painter, Camera view)
    {
        var middleOfBorder = rect.Inset(Border / 2); // what ends below it doesn't shimmer through its edge
        painter.PushClip(middleOfBorder, Radius);
        view.DrawTree(painter);
        painter.PopClip();
        painter.Stroke(middleOfBorder, Theme.outline, Border, Radius);
    }

    private void Forget()
    {
        image?.Dispose();
        image = null;
        isOld = false;
    }
}
