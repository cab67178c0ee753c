using KX;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>The borders of all territories as they are at one moment. They come to sight little by little, and go in the same way.</summary>
internal sealed class Borders : GroundImage
{
    private const float AppearDuration = 1;

    private bool isHiding;

    public Borders(Rect land, IEnumerable<BorderVisualizerComponent> borders) : base(land)
    {
        alpha = 0;
        foreach (var border in borders) Add(border);
    }

    public void Hide() => isHiding = true;

    protected override void Update(float elapsed)
    {
        alpha = float.Clamp(alpha + (isHiding ? -elapsed : elapsed) / AppearDuration, 0, 1);
        if (isHiding && alpha == 0) Destroy();
    }
}
