/*
 * Draws the outcome of a match letter by letter, so that each letter can move on its own. Spell
 * splits the text into glyphs and measures it, at the start and again when the language changes.
 * Update only advances the clock, and Draw derives each letter's position, size and tilt from that
 * clock through Move, so no state is kept per letter.
 */
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>The outcome as large letters. After a victory they jump, after a defeat they fall.</summary>
internal sealed class OutcomeComponent : WindowComponent
{
    private const float LetterDelay = 0.06f, ArrivalTime = 0.45f, JumpTime = 0.4f, JumpPause = 3, UsualHeight = 720, SmallestSize = 0.5f;

    private static readonly TextStyle face = new(88, TextWeight.Black), back = face with { outline = 10, outlineColor = Theme.outline };

    private readonly Func<string> write;
    private readonly LocalStatus outcome;
    private string text = "";
    private (TextBlock letter, Vector2 middle)[] faces = [], backs = [];
    private Vector2 whole;
    private float time;

    public OutcomeComponent(Func<string> write, LocalStatus outcome)
    {
        (this.write, this.outcome) = (write, outcome);
        Spell();
    }

    public override string? description => $"text \"{text}\"";

    private Color color => outcome switch
    {
        LocalStatus.Victory => Color.Parse("#ffd257"),
        LocalStatus.Defeat => Color.Parse("#e0705a"),
        _ => Theme.chalk,
    };

    /// <summary>Makes the text smaller if the interface is large, to leave space for the rest of the window.</summary>
    public override Vector2 Measure(Vector2 available)
        => whole * float.Clamp(WindowSystem.screen.height / UsualHeight, SmallestSize, 1);

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Spell();
        InvalidateLayout();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        // Unscaled time keeps the letters moving at the same pace whatever the speed of the game.
        time += Frame.UnscaledDeltaTime;
    }

    private void Spell()
    {
        text = write();
        (faces, backs, whole) = (Fonts.SplitIntoGlyphs(text, face), Fonts.SplitIntoGlyphs(text, back), Fonts.Layout(text, face).size);
    }

    /// <summary>Draws the outlines of all letters first, so that the outline of a letter doesn't cover the next letter.</summary>
    protected override void Draw(Painter painter)
    {
        // Shrinks the text to the space it was given but never enlarges it. The offset keeps the
        // middle in place: with a width of 400 and a fitting of 0.5, x = 200 becomes 100 + 100.
        var fitting = MathF.Min(1, MathF.Min(size.x / whole.x, size.y / whole.y));
        painter.Push(Transform2D.From(size * (1 - fitting) / 2, new(fitting, fitting), 0));
        DrawLetters(painter, backs, Theme.outline, depth: 7);
        DrawLetters(painter, faces, color, depth: 0);
        painter.Pop();
    }

    private void DrawLetters(Painter painter, (TextBlock letter, Vector2 middle)[] letters, Color color, float depth)
    {
        foreach (var (index, (letter, middle)) in letters.Index())
        {
            painter.Push(Move(time - index * LetterDelay, index, size / 2 + new Vector2(middle.x - whole.x / 2, depth)));
            painter.Draw(letter, -letter.size / 2, color);
            painter.Pop();
        }
    }

    private Transform2D Move(float time, int index, Vector2 position)
    {
        // Later letters start with a negative time, which the clamp turns into the start of the
        // arrival. The letter with index 2 begins to move after 0.12 seconds.
        var arrival = float.Clamp(time, 0, ArrivalTime);
        if (outcome == LocalStatus.Defeat)
        {
            var height = 140 * (1 - Ease.OutBounce(arrival / ArrivalTime));
            return Transform2D.From(position - new Vector2(0, height), Vector2.one, (index % 2 * 2 - 1) * 4);
        }
        // Each jump fills the first 0.4 seconds of a three-second cycle, and at 1 the sine is back
        // at zero, so the letter rests. At 3.2 seconds it is at the top, 18 units up. The first
        // cycle is left out because the letter is still arriving then.
        var jump = time > JumpPause && outcome == LocalStatus.Victory ? MathF.Min(time % JumpPause / JumpTime, 1) : 0;
        var size = Ease.OutBack(arrival / ArrivalTime);
        return Transform2D.From(position - new Vector2(0, 18 * MathF.Sin(jump * MathF.PI)), new(size, size), 0);
    }
}
