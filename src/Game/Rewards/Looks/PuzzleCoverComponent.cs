using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Lies over a prize: all the pieces that the player still lacks, three by three. Those that were just won leap off it.</summary>
internal sealed class PuzzleCoverComponent : WindowComponent
{
    private const float Leap = 0.7f;

    private int[] leaping = [];
    private float time = 1;

    /// <summary>Those that still lie there, a bit for each.</summary>
    public int pieces { get; set; }

    public void LetLeap(params int[] pieces) => (leaping, time) = (pieces, 0);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (time < 1) time = MathF.Min(1, time + Frame.UnscaledDeltaTime / Leap);
    }

    protected override void Draw(Painter painter)
    {
        if (pieces != 0) painter.Draw(new PuzzleSurface(pieces), new(0, 0, size.x, size.y), Color.white);
        if (time >= 1) return;
        foreach (var piece in leaping) DrawLeap(painter, piece);
    }

    private void DrawLeap(Painter painter, int piece)
    {
        var middle = PuzzleSurface.GetMiddle(piece) * size;
        var at = middle + new Vector2(50 * time, 260 * time * time - 150 * time);
        painter.Push(Transform2D.From(at, Vector2.one * (1 + 0.25f * MathF.Sin(time * MathF.PI)), 80 * time), 1 - time * time);
        painter.Draw(new PuzzleSurface(1 << piece), new(-middle.x, -middle.y, size.x, size.y), Color.white);
        painter.Pop();
    }
}
