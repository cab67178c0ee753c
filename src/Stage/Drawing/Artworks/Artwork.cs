using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>A vector picture as its file describes it, in layers from below to above.</summary>
internal sealed record Artwork(Vector2 size, Mark[] marks, Layer[] layers)
{
    /// <summary>The colour of what has settled on all but flags and other things that move.</summary>
    public SKColor? cover { get; init; }

    /// <summary>The limbs of a puppet, and what it can do with them.</summary>
    public Limb[] limbs { get; init; } = [];
    public Gesture[] gestures { get; init; } = [];

    /// <summary>Whether the picture looks different for each owner.</summary>
    public bool hasOwner { get; } = layers.Any(layer => layer.isOwners);

    /// <summary>Makes the picture that is shown in place of one that can't be read. Nobody overlooks it.</summary>
    public static Artwork Placeholder()
    {
        var size = new Vector2(48, 48);
        using var recorder = new SKPictureRecorder();
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xff, 0x2b, 0xd6) };
        var canvas = recorder.BeginRecording(new SKRect(0, 0, size.x, size.y));
        canvas.DrawRoundRect(2, 2, 44, 44, 8, 8, paint);
        (paint.Color, paint.IsStroke, paint.StrokeWidth, paint.StrokeCap) = (SKColors.White, true, 6, SKStrokeCap.Round);
        canvas.DrawLine(14, 14, 34, 34, paint);
        canvas.DrawLine(34, 14, 14, 34, paint);
        return new(size, [], [new(recorder.EndRecording())]);
    }
}

/// <param name="isOwners">Whether the layer is painted in the owner's colour.</param>
/// <param name="isMoving">Whether something that moves stands in for the layer in a match.</param>
/// <param name="limb">The number of the limb to which the layer belongs; -1 for none.</param>
internal readonly record struct Layer(SKPicture picture, bool isOwners = false, bool isMoving = false, int limb = -1);
