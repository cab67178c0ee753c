using KX;
using KX.Content;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views;

/// <summary>A picture that stands, hangs or flies in the landscape.</summary>
internal sealed class LandscapeSprite(PictureId picture, bool isStill = false) : Node
{
    /// <summary>The position of a picture's foot, from 0 at the top of the picture to 1 at its bottom.</summary>
    public const float Foot = 0.88f;

    /// <summary>How a picture swings after a knock: how fast, how soon it rests, and how strong the knock is.</summary>
    private const float Stiffness = 260, Damping = 0.32f, Knocking = 3.2f;

    /// <summary>The height relative to the normal one; 0 while the thing isn't built yet.</summary>
    private Spring height = new(1);

    public PictureId picture { get; set; } = picture;

    /// <summary>The colour of the roof and the flag, where the picture has one.</summary>
    public Color owner { get; set; } = Color.white;

    /// <summary>The colour of the snow or sand on the picture; null for none.</summary>
    public Color? cover { get; set; }

    public Color light { get; set; } = Color.white;

    /// <summary>How much the haze hides the picture, from 0 to 1.</summary>
    public float haze { get; init; }

    /// <summary>What it is in the plan of a village, if it stands in one.</summary>
    public VillagePlan.Thing thing { get; init; }

    /// <summary>Whether nothing is in front of it.</summary>
    public bool isFree => active && alpha == 1;

    /// <summary>Whether it is still to be built.</summary>
    public bool isWaiting => height.target == 0;

    /// <summary>The rectangle that it covers on the stage.</summary>
    public Rect placeOnStage => worldTransform.ApplyToRect(rect);

    /// <summary>Hides the picture until <see cref="Rise"/>. The thing keeps its place.</summary>
    public void Wait() => height = new(0);

    /// <summary>Lets the picture grow out of the ground, if it waits for that.</summary>
    public void Rise() => height.target = 1;

    /// <summary>Squashes the picture, which then swings until it rests.</summary>
    public void Knock() => height.velocity -= Knocking;

    /// <summary>Sets the size to that of the picture.</summary>
    public void Fit(Pictures pictures) => size = Find(pictures).size;

    protected override void Update(float elapsed) => height.Step(elapsed, Stiffness, Damping);

    protected override void Draw(Painter painter)
    {
        var shown = Find(painter.pictures);
        size = shown.size;
        if (height.value <= 0) return;
        var stretch = new Vector2(1.5f - height.value / 2, height.value); // what gets lower gets wider
        var bounds = new Rect(rect.x * stretch.x, rect.y * stretch.y, rect.width * stretch.x, rect.height * stretch.y);
        painter.Draw(shown, bounds, light.WithAlpha(1 - haze), owner);
    }

    private Picture Find(Pictures pictures) => pictures.Get(picture, new(isStill, cover: cover));
}
