using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// One of four gamepad buttons that lie around a middle. Each maker prints something else on them, so it is drawn by its place.
/// </summary>
internal static class PadSign
{
    private const float Distance = 6.5f, Side = 7, Pale = 0.25f;

    private static readonly Vector2[] places = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)];
    private static readonly PadButton[] round = [PadButton.North, PadButton.East, PadButton.South, PadButton.West];
    private static readonly PadButton[] cross = [PadButton.Up, PadButton.Right, PadButton.Down, PadButton.Left];

    public static bool Knows(PadButton button) => round.Contains(button) || cross.Contains(button);

    public static void Draw(Painter painter, PadButton button, Vector2 center)
    {
        var group = round.Contains(button) ? round : cross;
        if (group == cross) Fill(center, Pale);
        for (var i = 0; i < places.Length; i++) Fill(center + places[i] * Distance, group[i] == button ? 1 : Pale);

        void Fill(Vector2 place, float alpha)
            => painter.Fill(new Rect(place.x, place.y, 0, 0).Inset(-Side / 2), Theme.ink.WithAlpha(alpha), group == round ? Side / 2 : 1);
    }
}
