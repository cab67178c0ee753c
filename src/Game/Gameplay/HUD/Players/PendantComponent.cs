using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A small board that hangs below a player's part of the players bar, in its colour.</summary>
internal abstract class PendantComponent(Player player) : WindowComponent
{
    protected const float Height = 32, Line = 3, Edge = 7;

    private const float Radius = 10;

    protected Player player { get; } = player;

    /// <param name="above">The middle of that from which it hangs.</param>
    public void Hang(Vector2 above, float room)
    {
        var width = FindWidth(room);
        Arrange(new(above.x - width / 2, above.y, width, Height));
    }

    protected abstract float FindWidth(float room);

    protected override void Draw(Painter painter)
    {
        var board = new Rect(0, -Radius, size.x, size.y + Radius);
        painter.PushClip(new(0, 0, size.x, size.y));
        painter.Fill(board, Theme.outline, Radius);
        painter.Fill(board.Inset(Line), Color.Lerp(player.info.GetPalette()!.barColor, Theme.outline, 0.3f), Radius - Line);
        painter.PopClip();
    }
}
