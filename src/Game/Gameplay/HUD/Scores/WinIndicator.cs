using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.HUD;

/// <summary>A weather vane. It turns and trembles in a gust; in a calm it rests where the last one has left it.</summary>
internal sealed class WinIndicator(Wind wind) : WindowComponent
{
    public const float Size = 56;
    private const float DegreesPerSecond = 220;
    private const float Trembling = 5;
    private const float CalmAlpha = 0.35f;

    private float shownAngle;
    private float time;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += elapsed;
        var turn = MathF.IEEERemainder(wind.values.activeDirectionIndex * 45 - shownAngle, 360);
        shownAngle += float.Clamp(turn, -DegreesPerSecond * elapsed, DegreesPerSecond * elapsed);
    }

    protected override void Draw(Painter painter)
    {
        var face = new Rect(-Size / 2, -Size / 2, Size, Size);
        var trembling = wind.isBlowing ? Trembling * MathF.Sin(time * 9) * MathF.Sin(time * 2.3f) : 0;
        painter.Push(Transform2D.From(size / 2, Vector2.one, 0));
        painter.Draw(painter.pictures.Get("icon/wind-rose"), face, Color.white, Color.white);
        painter.Push(Transform2D.From(Vector2.zero, Vector2.one, shownAngle + trembling));
        painter.Draw(painter.pictures.Get("icon/wind-arrow"), face.Inset(5), Color.white.WithAlpha(wind.isBlowing ? 1 : CalmAlpha), Color.white);
        painter.Pop();
        painter.Pop();
    }
}
