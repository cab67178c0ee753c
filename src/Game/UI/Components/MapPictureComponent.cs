using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;

namespace VL2.UI.Components;

/// <summary>
/// A map in a frame. It is painted once for each size, so it is sharp in each. Where many are shown they take turns, one in
/// each frame, so that the screen opens at once.
/// </summary>
public sealed class MapPictureComponent : WindowComponent
{
    private const float Border = 5, Radius = 16;

    /// <summary>How wide it is at least for its height: the land is not high enough for more.</summary>
    private const float LeastRatio = 1.3f;

    /// <summary>The frame in which the last map of all was painted.</summary>
    private static int lastTurn;

    private Pictures? pictures;
    private MapHeader? map;
    private Target? image;
    private ModType rules;
    private bool hasTurn;

    public override string? description => map == null ? null : "map";

    private bool isSharp => image is { isEmpty: false } && image.size == size;

    public void SetMap(Pictures pictures, MapHeader map) => SetMap(pictures, map, map.usualMode);

    /// <param name="atOnce">Takes no turn: the only map of a screen comes into view together with it.</param>
    public void SetMap(Pictures pictures, MapHeader map, ModType rules, bool atOnce = false)
    {
        (this.pictures, this.map, this.rules, hasTurn) = (pictures, map, rules, atOnce);
        if (!atOnce) lastTurn = Frame.Number + 1; // the frame that opens a screen has enough to do
        Forget();
    }

    public override void Arrange(Rect place)
        => base.Arrange(new(place.x, place.y, place.width, MathF.Min(place.height, place.width / LeastRatio)));

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (map == null || isSharp || hasTurn || lastTurn >= Frame.Number) return;
        (hasTurn, lastTurn) = (true, Frame.Number);
        if (image == null) motion.Appear();
    }

    protected override void Draw(Painter painter)
    {
        if (hasTurn) Paint(painter);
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
        image = new Target(size);
        var view = Add(new MapPicture(pictures!, map!, rules));
        view.Fit(size);
        painter.BeginTarget(image);
        DrawFramed(painter, view);
        painter.EndTarget();
        view.DestroyNow();
        hasTurn = false;
    }

    /// <summary>The frame is a part of the image: round corners are dear to cut out anew in every frame.</summary>
    private void DrawFramed(Painter painter, MapPicture view)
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
    }
}
