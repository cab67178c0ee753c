using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;

namespace VL2.Profiles;

/// <summary>
/// The level of a card: small dots in a row over its lower edge, with room for those that are still to come, and a sign if the next one can come
/// now. Where the card will learn something a dot is seen already. A new dot flies there. A line below them grows with each copy for the next one.
/// </summary>
internal sealed class LevelDots
{
    /// <summary>Seconds that a new dot flies.</summary>
    private const float FlightTime = 0.6f;

    /// <summary>How many times as wide as a dot the sign is, and a new dot when it begins to fly.</summary>
    private const float Sign = 2.3f, FirstSize = 6;

    /// <summary>How much lower than a dot the line is.</summary>
    private const float Line = 0.3f;

    private float passed = FlightTime;

    /// <summary>The levels at which the card learns something.</summary>
    private int[] lessons = [];

    public CardState state { get; private set; }

    public void SetInfo(DeckCard? card, CardState state)
        => (this.state, lessons) = (state, card == null ? [] : [.. Enumerable.Range(1, CardState.MostLevels).Where(card.Learns)]);

    /// <summary>Says which level it is, and what the large ones are among the dots that are still to come; nothing where there are no dots.</summary>
    public string Describe()
    {
        if (state.level == 0) return "";
        var level = Localization.Get("Deck|LevelOf", state.level, CardState.MostLevels);
        return lessons.Any(lesson => lesson > state.level) ? $"{level}. {Localization.Get("Deck|LargeDots")}" : level;
    }

    public void LetFly() => passed = 0;

    public void Update(float elapsed) => passed = MathF.Min(FlightTime, passed + elapsed);

    /// <param name="card">The card whose level it is.</param>
    /// <param name="height">The height of a dot.</param>
    public void Draw(Painter painter, Rect card, float height)
    {
        if (state.level == 0) return;
        var row = new Rect(card.center.x - height * CardState.MostLevels / 2, card.yMax - height * 1.15f, height * CardState.MostLevels, height);
        painter.Fill(row.Inset(-2), Theme.outline, height / 2 + 2);
        if (state.copies > 0) DrawCopies(painter, row with { y = row.yMax, height = height * Line });
        for (var i = 0; i < CardState.MostLevels; i++)
        {
            var dot = new Rect(row.x + i * height, row.y, height, height);
            if (i < state.level) DrawDot(painter, i == state.level - 1 ? Fly(card, dot) : dot);
            else if (lessons.Contains(i + 1)) DrawDot(painter, dot, Look.Grey);
            else painter.Fill(dot.Inset(height * 0.36f), Theme.quiet, height / 2);
        }
        if (!state.canGrow) return;
        var side = height * Sign;
        painter.Draw(painter.pictures.Get("sign/upgrade"), new(card.xMax - side * 0.8f, row.yMax - side * 0.9f, side, side), Color.white,
            Color.white);
    }

    private void DrawCopies(Painter painter, Rect line)
    {
        var radius = line.height / 2;
        line = line with { x = line.x + radius * 2, width = line.width - radius * 4 };
        painter.Fill(line.Inset(-2), Theme.outline, radius + 2);
        painter.Fill(line with { width = line.width * state.copies }, state.copies < 1 ? Theme.accent : Theme.good, radius);
    }

    /// <summary>Where a new dot is on its way out of the middle of the card.</summary>
    private Rect Fly(Rect card, Rect dot)
    {
        var left = 1 - passed / FlightTime;
        if (left == 0) return dot;
        var side = dot.width * (1 + (FirstSize - 1) * left);
        var middle = Vector2.Lerp(dot.center, card.center, left * left);
        return new(middle.x - side / 2, middle.y - side / 2, side, side);
    }

    private static void DrawDot(Painter painter, Rect place, Look look = Look.Normal)
        => painter.Draw(painter.pictures.Get("icon/dot"), place, Color.white, Color.white, look);
}
