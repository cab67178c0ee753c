using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>Shows a text or a number.</summary>
public class TextComponent : WindowComponent
{
    /// <summary>A dash with non-breaking spaces, between two numbers or in place of a missing one.</summary>
    public const string Hyphen = "\u202f–\u202f";

    /// <summary>The format for progress towards a goal.</summary>
    public const string Share = "{0:#,0} / {1:#,0}";

    private const float LightInk = 0.6f, ThinOutline = 0.12f;

    /// <summary>
    /// How far a line may extend beyond its space. It is the same for measuring and drawing, so that lines break at the same places.
    /// </summary>
    private const float Slack = 1;

    private readonly CountingNumber number = new();
    private LocalizationKey key;
    private object?[] parameters = [];
    private Func<string>? compose;

    /// <summary>The last text set, including link targets, to skip repeated calls: some components set the same text in each frame.</summary>
    private string written = "";
    private TextBlock? block;
    private ISurface? ground;
    private TextLink[] links = [];

    public string text { get; private set; } = "";

    /// <summary>Whether the text is neither cut nor larger than its space. Always true for previews.</summary>
    public bool fits
        => text.Length == 0 || isPreview || (block ??= Fit()) is { isTruncated: false } shown
            && shown.size.x <= size.x + 1 && shown.size.y <= size.y + 1;

    public override string? description => $"text \"{text}\"";

    public TextRole role
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The text's colour; null for the one that suits the background.</summary>
    public Color? color
    {
        get;
        set
        {
            if (Utilities.Set(ref field, value)) Refresh();
        }
    }

    public TextAlign textAlign
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The text is cut after this many lines.</summary>
    public int maxLines
    {
        get;
        set => Change(ref field, value);
    } = int.MaxValue;

    /// <summary>Whether to reduce the font size if the text doesn't fit.</summary>
    public bool bestFit
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The neighbouring texts with which this one shares its font size. Only for texts with <see cref="bestFit"/>.</summary>
    public SharedFontSize? sharedFontSize
    {
        get;
        set
        {
            if (field == value) return;
            field?.Remove(this);
            field = value;
            value?.Add(this);
        }
    }

    /// <summary>
    /// The font size at which this text fits, regardless of its neighbours in <see cref="sharedFontSize"/>. Infinity if the text is cut even at the
    /// smallest size, so that it doesn't shrink its neighbours.
    /// </summary>
    internal float ownSize => Fit(room) is { isTruncated: false } block ? block.style.size : float.PositiveInfinity;

    /// <summary>Whether the text is shown exactly as it is, without links, such as a message from a player.</summary>
    public bool isPlainText { get; init; }

    /// <summary>Whether only the words of links are shown, because the text disappears before anyone could follow a link.</summary>
    public bool stripsLinks { get; init; }

    /// <summary>Whether the full text is shown elsewhere, so that it may be cut here.</summary>
    public bool isPreview { get; init; }

    /// <summary>Whether the text is crossed out, such as an old price.</summary>
    public bool isCrossedOut { get; set; }

    /// <summary>The format of a number set with <c>SetValue</c>.</summary>
    public ValueFormat valueFormat { get; set; }

    /// <summary>
    /// Shows a text from the language files and updates it when the language changes. Keys among the parameters are replaced by their texts.
    /// </summary>
    public void SetText(LocalizationKey key, params object?[] parameters)
    {
        number.Forget();
        (this.key, this.parameters, compose) = (key, parameters, null);
        Write(Localization.Get(key, parameters));
    }

    /// <summary>Shows a composed text, and composes it again when the language changes.</summary>
    public void SetText(Func<string> compose)
    {
        SetValue(compose());
        this.compose = compose;
    }

    /// <summary>Shows a literal text.</summary>
    public void SetValue(string? value)
    {
        number.Forget();
        (key, compose) = (default, null);
        Write(value ?? "");
    }

    /// <summary>Shows a number, optionally within a format such as "x{0:0.#}" or the key of a text that contains a format.</summary>
    /// <param name="countUp">Whether to count up from the number shown before. If none was shown, the new number appears at once.</param>
    /// <param name="goal">The second number in the format, which doesn't count up. See <see cref="Share"/>.</param>
    public void SetValue(double number, LocalizationKey format = default, bool countUp = false, double goal = 0)
    {
        if (countUp && this.number.LeadsTo(number, format, goal)) return;
        (key, compose) = (default, null);
        this.number.Set(number, format, countUp, goal);
        WriteNumber();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        if (!key.IsNone()) SetText(key, parameters);
        else if (compose != null) SetText(compose);
        else if (number.shown != null) WriteNumber();
    }

    public override Vector2 Measure(Vector2 available)
    {
        var width = available.x + Slack;
        var wanted = LayOut(style, width).size;
        if (bestFit) wanted = Fit(new(width, wanted.y)).size; // written smaller, it may need fewer lines
        return new(MathF.Min(MathF.Ceiling(wanted.x), available.x), MathF.Ceiling(wanted.y));
    }

    /// <summary>Discards the layout, which is done again before the next drawing.</summary>
    internal void Forget() => block = null;

    protected override void ArrangeParts()
    {
        Refresh();
        ground = FindInParents<ISurface>();
        PlaceLinks();
    }

    protected virtual void OnTextChanged() { }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!number.isCounting) return;
        number.Count(Frame.UnscaledDeltaTime);
        if (!number.isCounting) motion.Hop();
        WriteNumber();
    }

    protected override void Draw(Painter painter)
    {
        if (text.Length == 0) return;
        block ??= Fit();
        var corner = FindCorner(block);
        foreach (var link in links) link.DrawHighlight(painter);
        painter.Draw(block, corner, ink);
        if (isCrossedOut) painter.Line([new(corner.x - 2, size.y * 0.56f), new(corner.x + block.size.x + 2, size.y * 0.44f)], ink, Theme.line);
    }

    private void PlaceLinks()
    {
        if (links.Length == 0) return;
        block ??= Fit();
        var corner = FindCorner(block);
        foreach (var link in links) link.PlaceOver(block, corner);
    }

    private Vector2 FindCorner(TextBlock block)
    {
        var left = size - block.size;
        return new(textAlign switch { TextAlign.Center => left.x / 2, TextAlign.Right => left.x, _ => 0 }, left.y / 2);
    }

    private Color ink => color ?? (Theme.StyleOf(role).outline > 0 || ground == null ? Theme.chalk
        : role == TextRole.Small ? ground.paleInk : ground.ink);

    /// <summary>Light text always gets a dark outline, because painted wood, sky and meadows are too light for it.</summary>
    private TextStyle style => Theme.StyleOf(role) is { outline: 0 } plain && ink.g > LightInk
        ? plain with { outline = plain.size * ThinOutline, outlineColor = Theme.outline }
        : Theme.StyleOf(role);

    private Vector2 room => size + new Vector2(Slack, Slack);

    /// <summary>
    /// The final layout: at the normal font size or, with <see cref="bestFit"/>, at the largest size that fits this text and its neighbours in
    /// <see cref="sharedFontSize"/>.
    /// </summary>
    private TextBlock Fit()
    {
        if (!bestFit) return LayOut(style, room.x);
        var block = Fit(room);
        return sharedFontSize?.FindSize() is { } shared && shared < block.style.size ? LayOut(block.style with { size = shared }, room.x) : block;
    }

    private void Refresh()
    {
        Forget();
        sharedFontSize?.Change();
    }

    private TextBlock Fit(Vector2 room)
        => Fonts.Fit(text, style, room, Theme.small.size * 0.7f, maxLines, textAlign);

    private TextBlock LayOut(TextStyle style, float width) => Fonts.Layout(text, style, width, maxLines, textAlign);

    private void WriteNumber() => Write(number.Write(valueFormat));

    private void Write(string value)
    {
        if (!Utilities.Set(ref written, value)) return;
        foreach (var link in links) RemovePart(link);
        (text, links) = isPlainText ? (value, []) : stripsLinks ? (TextLink.Strip(value), []) : TextLink.Extract(value);
        foreach (var link in links) AddPart(link);
        Refresh();
        InvalidateLayout();
        OnTextChanged();
    }

    private void Change<T>(ref T field, T value)
    {
        if (!Utilities.Set(ref field, value)) return;
        Refresh();
        InvalidateLayout();
    }
}
