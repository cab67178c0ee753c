using KX;
using KX.Content;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using VL2.UI.Wheel;

namespace VL2.Events.SlotMachine;

/// <summary>A reel with symbols. Three of them are visible, and the middle one counts.</summary>
internal sealed class Reel
{
    /// <summary>The angle between two symbols on the reel, in radians.</summary>
    private const float Angle = 0.68f;

    /// <summary>The speed from which symbols are blurred, in symbols per second.</summary>
    private const float Fast = 13;

    private PictureId[] symbols = [];
    private WheelSpin? spin;
    private Spring jolt = new(0);
    private float turned, speed;

    public bool isTurning => spin != null;

    /// <summary>The index of the symbol in the middle.</summary>
    public int atFront => (int)MathF.Round(place) % symbols.Length;

    private float place => WheelSpin.Wrap(-turned) * symbols.Length;

    public void SetInfo(PictureId[] symbols) => this.symbols = symbols;

    /// <summary>Spins the reel until the symbol with this index is in the middle.</summary>
    /// <param name="turns">The number of full rotations before that.</param>
    /// <param name="creeping">How gradually the reel slows down. With 1, it keeps its full speed until it stops.</param>
    public void Turn(int stop, int turns, float seconds, float creeping)
        => spin = new(turned, (float)stop / symbols.Length, turns, seconds, creeping);

    /// <summary>Makes the next <see cref="Step"/> move the reel to its final position.</summary>
    public void Finish() => spin?.End();

    /// <returns>Whether another symbol has reached the middle.</returns>
    public bool Step(float elapsed)
    {
        jolt.Step(elapsed, 900, 0.25f);
        if (spin == null) return false;
        var (before, angle) = (atFront, turned);
        spin.Step(elapsed);
        turned = spin.angle;
        speed = elapsed > 0 ? WheelSpin.Wrap(turned - angle) * symbols.Length / elapsed : 0;
        if (spin.hasEnded)
        {
            spin = null;
            speed = 0;
            jolt.velocity = 4;
        }
        return atFront != before;
    }

    public void Draw(Painter painter, Rect window)
    {
        painter.PushClip(window);
        var front = (int)MathF.Round(place);
        for (var next = -2; next <= 2; next++)
        {
            var picture = painter.pictures.Get(symbols[(front + next + symbols.Length) % symbols.Length]);
            var at = front + next - place + jolt.value;
            if (speed < Fast) Draw(painter, picture, window, at, 1);
            else foreach (var trail in (float[])[-0.24f, 0, 0.24f]) Draw(painter, picture, window, at + trail, 0.4f);
        }
        painter.PopClip();
    }

    /// <param name="at">The distance of the symbol from the middle, counted in symbols; positive below the middle.</param>
    private static void Draw(Painter painter, Picture picture, Rect window, float at, float alpha)
    {
        var (sin, cos) = MathF.SinCos(at * Angle);
        if (cos < 0.05f) return;
        var side = MathF.Min(window.width * 0.78f, window.height * 0.36f);
        painter.Push(Transform2D.From(window.center + new Vector2(0, sin * window.height * 0.56f), new(0.85f + 0.15f * cos, cos), 0), alpha);
        painter.Draw(picture, new(-side / 2, -side / 2, side, side), Color.white, Color.white);
        painter.Pop();
    }
}
