using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The light of a fire, which flickers a little as long as somebody is there.</summary>
internal sealed class HearthLight : Node
{
    private const float StepTime = 1 / 10f, Radius = 150;

    private static readonly Color color = Color.Parse("#ffb04a");

    private float time, sinceStep;

    /// <summary>Whether the bellows are at work.</summary>
    public bool isBright { get; set; }

    protected override void Update(float elapsed)
    {
        sinceStep += elapsed;
        if (sinceStep < StepTime || LastDevice.isIdle) return;
        (time, sinceStep) = (time + sinceStep, 0);
    }

    public override void DrawTree(Painter painter)
    {
        painter.BeginPatch(new(position.x - Radius, position.y - Radius, 2 * Radius, 2 * Radius));
        base.DrawTree(painter);
        painter.EndPatch();
    }

    protected override void Draw(Painter painter)
    {
        var flicker = MathF.Sin(5.1f * time) * MathF.Sin(3.7f * time + 1); // never twice the same for long
        painter.DrawGlow(Vector2.zero, Radius, color.WithAlpha((isBright ? 0.5f : 0.26f) + 0.12f * flicker));
    }
}
