/*
 * Cycles through a fixed array of pictures in a single image. Update adds up unscaled time, and
 * when it reaches the duration of a picture, moves to the next index and lets the image hop.
 */
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.User;

/// <summary>Shows pictures one after the other.</summary>
internal sealed class SpriteAnimation : WindowComponent
{
    private readonly ImageComponent image = new();
    private float animationTimer;
    private int frame;

    public SpriteAnimation() => Add(image);

    public PictureId[] frames { get; init; } = [];

    /// <summary>Seconds for which each picture is shown.</summary>
    public float speed { get; init; } = 2;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (frames.Length == 0) return;
        animationTimer += Frame.UnscaledDeltaTime;
        if (animationTimer >= speed)
        {
            frame = (frame + 1) % frames.Length;
            // Starts again from zero instead of carrying over the excess, so a long frame never
            // skips a picture.
            animationTimer = 0;
            image.motion.Hop();
        }
        image.picture = frames[frame];
    }
}
