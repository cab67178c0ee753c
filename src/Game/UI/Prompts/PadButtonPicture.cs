/*
 * Draws a gamepad button on a key cap, either as a symbol or as a short name. IsSymbol makes this
 * choice for both Measure and Draw, so that the measured width fits the picture. Draw then picks
 * the symbol: lines, dots, a stick, a place in the cross, or a face button, which DrawFace labels
 * according to the gamepad. The sizes are mostly fractions of the height, so that the pictures
 * scale with it.
 */
using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.UI.Prompts;

/// <summary>
/// A small picture of a gamepad button. The face buttons are labelled as on the player's gamepad, or by their position if its labels are unknown.
/// </summary>
internal static class PadButtonPicture
{
    /// <summary>
    /// Line and Dot are fractions of the picture's height, while Pale is the opacity of the parts
    /// that aren't highlighted.
    /// </summary>
    private const float Line = 0.12f, Dot = 0.27f, Pale = 0.25f;

    /// <summary>
    /// Top, right, bottom, left. The two arrays below keep the same order, because DrawPlace uses
    /// one index for the position and the button.
    /// </summary>
    private static readonly Vector2[] positions = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)];
    private static readonly PadButton[] round = [PadButton.North, PadButton.East, PadButton.South, PadButton.West];
    private static readonly PadButton[] cross = [PadButton.Up, PadButton.Right, PadButton.Down, PadButton.Left];

    public static float Measure(PadButton button, float height, PadLabels labels)
        => IsSymbol(button) ? height : KeyCap.Measure(NameOf(button, labels), height);

    /// <param name="labels">The labels on the gamepad's face buttons.</param>
    public static void Draw(Painter painter, PadButton button, Vector2 center, float height, PadLabels labels)
    {
        if (!IsSymbol(button))
        {
            KeyCap.Draw(painter, NameOf(button, labels), center, height);
            return;
        }
        var isCross = cross.Contains(button);
        // Half the height as radius makes the cap a circle; the buttons of the cross get a square
        // with rounded corners.
        var middle = KeyCap.DrawEmpty(painter, center, new(height, height), isCross ? height / 4 : height / 2);
        if (button == PadButton.Start) DrawLines(painter, middle, height);
        else if (button == PadButton.Back) DrawPair(painter, middle, height);
        else if (button == PadButton.LeftStick) painter.Fill(Around(middle, height * 0.25f), Theme.ink, height / 4);
        else if (isCross) DrawPlace(painter, cross, button, middle, height);
        else DrawFace(painter, button, middle, height, labels);
    }

    private static void DrawFace(Painter painter, PadButton button, Vector2 middle, float height, PadLabels labels)
    {
        if (labels == PadLabels.Unknown) DrawPlace(painter, round, button, middle, height);
        else if (labels == PadLabels.Shapes) DrawShape(painter, button, middle, height * 0.22f, height * Line);
        else
        {
            var letter = Fonts.Layout(LetterOf(button, labels), new TextStyle(height * 0.62f, TextWeight.Black));
            painter.Draw(letter, middle - letter.size / 2, Theme.ink);
        }
    }

    private static bool IsSymbol(PadButton button)
        => button is PadButton.Start or PadButton.Back or PadButton.LeftStick || round.Contains(button) || cross.Contains(button);

    /// <summary>
    /// Draws all four places of a group and highlights the one of the button. The group is compared
    /// by reference, so it has to be one of the two static arrays.
    /// </summary>
    private static void DrawPlace(Painter painter, PadButton[] group, PadButton button, Vector2 middle, float height)
    {
        var side = height * Dot;
        if (group == cross) Fill(middle, Pale);
        // The factor below 1 lets the arms of the cross overlap its middle slightly: at height 24
        // a square is 6.48 wide, but its centre is only about 6.03 away.
        for (var i = 0; i < positions.Length; i++) Fill(middle + positions[i] * side * 0.93f, group[i] == button ? 1 : Pale);

        void Fill(Vector2 position, float alpha)
            => painter.Fill(Around(position, side / 2), Theme.ink.WithAlpha(alpha), group == round ? side / 2 : 1);
    }

    /// <summary>Draws three lines, the usual label of the menu button.</summary>
    private static void DrawLines(Painter painter, Vector2 middle, float height)
    {
        // The rows -1, 0 and 1 put one line on the centre and the others 0.18 of the height above
        // and below it.
        for (var row = -1; row <= 1; row++)
        {
            var position = middle + new Vector2(0, row * height * 0.18f);
            painter.Line([position - new Vector2(height * 0.2f, 0), position + new Vector2(height * 0.2f, 0)], Theme.ink, height * Line * 0.8f);
        }
    }

    /// <summary>Draws two dots for the two small buttons in the middle of a gamepad. The left one is highlighted.</summary>
    private static void DrawPair(Painter painter, Vector2 middle, float height)
    {
        var aside = new Vector2(height * 0.18f, 0);
        painter.Fill(Around(middle - aside, height * 0.12f), Theme.ink, height * 0.12f);
        painter.Fill(Around(middle + aside, height * 0.12f), Theme.ink.WithAlpha(Pale), height * 0.12f);
    }

    /// <summary>
    /// The size is half the side of the shape: at height 24 it is 5.28, so the square is 10.56
    /// wide.
    /// </summary>
    private static void DrawShape(Painter painter, PadButton button, Vector2 middle, float size, float line)
    {
        var square = Around(middle, size);
        switch (button)
        {
            case PadButton.South:
                painter.Line([square.position, square.position + square.size], Theme.ink, line);
                painter.Line([new(square.xMax, square.yMin), new(square.xMin, square.yMax)], Theme.ink, line);
                break;
            case PadButton.East:
                // A corner radius of half the side turns the square into a circle.
                painter.Stroke(square, Theme.ink, line, size);
                break;
            case PadButton.West:
                painter.Stroke(square, Theme.ink, line);
                break;
            // Only North gets here, since Draw handles the other buttons before it calls DrawFace.
            default:
                Vector2 top = new(middle.x, square.yMin), right = new(square.xMax, square.yMax - size * 0.2f), left = new(square.xMin, right.y);
                painter.Line([top, right, left, top, right], Theme.ink, line); // repeats the first side to close the corner
                break;
        }
    }

    /// <summary>
    /// The negative inset grows an empty rectangle in all directions, so its sides are twice the
    /// distance.
    /// </summary>
    private static Rect Around(Vector2 middle, float distance) => new Rect(middle.x, middle.y, 0, 0).Inset(-distance);

    /// <summary>
    /// Swapped letters exchange A with B and X with Y: South is A normally and B when swapped. The
    /// last case covers North, and West when swapped.
    /// </summary>
    private static string LetterOf(PadButton button, PadLabels labels) => (button, labels == PadLabels.SwappedLetters) switch
    {
        (PadButton.South, false) or (PadButton.East, true) => "A",
        (PadButton.East, false) or (PadButton.South, true) => "B",
        (PadButton.West, false) or (PadButton.North, true) => "X",
        _ => "Y",
    };

    /// <summary>
    /// The first match counts, so the names for certain labels have to stay above the general ones.
    /// The left trigger is LT, ZL or, with shapes or unknown labels, L2. A button without a case
    /// shows the name of its enum value.
    /// </summary>
    private static string NameOf(PadButton button, PadLabels labels) => (button, labels) switch
    {
        (PadButton.LeftShoulder, PadLabels.Letters) => "LB",
        (PadButton.RightShoulder, PadLabels.Letters) => "RB",
        (PadButton.LeftTrigger, PadLabels.Letters) => "LT",
        (PadButton.RightTrigger, PadLabels.Letters) => "RT",
        (PadButton.LeftShoulder, PadLabels.SwappedLetters) => "L",
        (PadButton.RightShoulder, PadLabels.SwappedLetters) => "R",
        (PadButton.LeftTrigger, PadLabels.SwappedLetters) => "ZL",
        (PadButton.RightTrigger, PadLabels.SwappedLetters) => "ZR",
        (PadButton.LeftShoulder, _) => "L1",
        (PadButton.RightShoulder, _) => "R1",
        (PadButton.LeftTrigger, _) => "L2",
        (PadButton.RightTrigger, _) => "R2",
        (PadButton.RightStick, _) => "R3",
        _ => $"{button}",
    };
}
