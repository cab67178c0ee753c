using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;

namespace VL2.Profiles;

/// <summary>The level of a card as a row of dots at the card's lower edge. Large grey dots are later levels that bring a new ability.</summary>
internal sealed class LevelDots
{
    /// <summary>Seconds that a new dot flies.</summary>
    private const float FlightTime = 0.6f;

    /// <summary>The width of the upgrade icon, and of a new dot at the start of its flight, relative to a dot.</summary>
    private const float Sign = 2.3f, FirstSize = 6;

    /// <summary>The height of the line below the dots, relative to a dot.</summary>
    private const float Line = 0.3f;

    private float passed = FlightTime;

    /// <summary>The levels at which the card gets a new ability.</summary>
    private int[] lessons = [];

    public CardState state { get; private set; }

    public void SetInfo(DeckCard? card, CardState state)
        => (this.state, lessons) = (state, card == null ? [] : [.. Enumerable.Range(1, CardState.MaxLevels).Where(card.Learns)]);

    /// <summary>
    /// Returns the level as text. If later levels bring new abilities, the text also explains the large dots for them. Empty if the card has no dots.
    /// </summary>
    public string Describe()
    {
        if (state.level == 0) return "";
        var level = Localization.Get("Deck|LevelOf", state.level, CardState.MaxLevels);
        return lessons.Any(lesson => lesson > state.level) ? $"{level}. {Localization.Get("Deck|LargeDots")}" : level;
    }

    public void StartFlight() => passed = 0;

    public void Update(float elapsed) => passed = MathF.Min(FlightTime, passed + elapsed);

    /// <param name="card">The area of the card.</param>
    /// <param name="height">The height of a dot.</param>
    public void Draw(Painter painter, Rect card, float height)
    {
        if (state.level == 0) return;
        var row = new Rect(card.center.x - height * CardState.MaxLevels / 2, card.yMax - height * 1.15f, height * CardState.MaxLevels, height);
        painter.Fill(row.Inset(-2), Theme.outline, height / 2 + 2);
        if (state.copies > 0) DrawCopies(painter, row with { y = row.yMax, height = height * Line });
        for (var i = 0; i < CardState.MaxLevels; i++)
        {
            var dot = new Rect(row.x + i * height, row.y, height, height);
            if (i < state.level) DrawDot(painter, i == state.level - 1 ? Fly(card, dot) : dot);
            else if (lessons.Contains(i + 1)) DrawDot(painter, dot, ColorMode.Grey);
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

    /// <summary>Returns the current place of a new dot on its way from the middle of the card.</summary>
    private Rect Fly(Rect card, Rect dot)
    {
        var left = 1 - passed / FlightTime;
        if (left == 0) return dot;
        var side = dot.width * (1 + (FirstSize - 1) * left);
        var middle = Vector2.Lerp(dot.center, card.center, left * left);
        return new(middle.x - side / 2, middle.y - side / 2, side, side);
    }

    private static void DrawDot(Painter painter, Rect bounds, ColorMode colorMode = ColorMode.Normal)
        => painter.Draw(painter.pictures.Get("icon/dot"), bounds, Color.white, Color.white, colorMode);
}
