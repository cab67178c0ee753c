using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A text: from the language tables, given as it is, or a number.</summary>
public class TextComponent : WindowComponent
{
    /// <summary>Stands between two numbers, which stay on one line, or for a number that isn't there.</summary>
    public const string Hyphen = "\u202f–\u202f";

    /// <summary>How a number is written that is on its way to a goal.</summary>
    public const string Share = "{0:#,0} / {1:#,0}";

    private const float LightInk = 0.6f, ThinOutline = 0.12f;

    /// <summary>How far a line may stand out, both when the text is measured and when it is drawn, so that it breaks at the same places.</summary>
    private const float Slack = 1;

    private readonly CountingNumber number = new();
    private LocalizationKey key;
    private object?[] parameters = [];
    private Func<string>? compose;

    /// <summary>The text with the targets of its links, as it was set last. Some write the same in each frame.</summary>
    private string written = "";
    private TextBlock? block;
    private ISurface? ground;
    private TextLink[] links = [];

    public string text { get; private set; } = "";

    /// <summary>Whether all of it is seen. Otherwise it is cut, or reaches beyond its place.</summary>
    public bool fits
        => text.Length == 0 || isPreview || (block ??= Fit()) is { isCut: false } shown && shown.size.x <= size.x + 1 && shown.size.y <= size.y + 1;

    public override string? description => $"text \"{text}\"";

    public TextRole role
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A colour of its own; otherwise that which is read well on its ground.</summary>
    public Color? color
    {
        get;
        set
        {
            if (Utilities.Set(ref field, value)) Renew();
        }
    }

    public TextAlign textAlign
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>What needs more lines than these is cut.</summary>
    public int maxLines
    {
        get;
        set => Change(ref field, value);
    } = int.MaxValue;

    /// <summary>Writes smaller where the room is too small, instead of cutting the text.</summary>
    public bool bestFit
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The texts beside which this one is read, and that are written in the same size. For texts with <see cref="bestFit"/>.</summary>
    public AlikeTexts? alike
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
    /// The size in which the text would be written if it stood alone; endless if it is cut even then, so that it makes no others small.
    /// </summary>
    internal float ownSize => Fit(room) is { isCut: false } block ? block.style.size : float.PositiveInfinity;

    /// <summary>Whether other people have written the text, so that nothing in it leads anywhere.</summary>
    public bool isForeign { get; init; }

    /// <summary>
    /// Whether the text is gone before anybody could follow a link. Then its words are like all others: they break where a line is full.
    /// </summary>
    public bool leadsNowhere { get; init; }

    /// <summary>Whether the whole text stands somewhere else, so that its beginning is enough here.</summary>
    public bool isPreview { get; init; }

    /// <summary>Whether the text is crossed out, since it no longer holds, such as an old price.</summary>
    public bool isCrossedOut { get; set; }

    /// <summary>How a number given as the value is written.</summary>
    public ValueFormat valueFormat { get; set; }

    /// <summary>Shows a text of the language tables, and follows a change of the language. So do keys among the parameters.</summary>
    public void SetText(LocalizationKey key, params object?[] parameters)
    {
        number.Forget();
        (this.key, this.parameters, compose) = (key, parameters, null);
        Write(Localization.Get(key, parameters));
    }

    /// <summary>Shows a text that is made of several, or of records, and has it made again when the language changes.</summary>
    public void SetText(Func<string> compose)
    {
        SetValue(compose());
        this.compose = compose;
    }

    /// <summary>Shows a text as it stands.</summary>
    public void SetValue(string? value)
    {
        number.Forget();
        (key, compose) = (default, null);
        Write(value ?? "");
    }

    /// <summary>Shows a number, within a text such as "x{0:0.#}" if one is given. That can also be the key of one.</summary>
    /// <param name="countUp">From the last number shown; the first stands at once.</param>
    /// <param name="goal">The second number of the text, which stands still. See <see cref="Share"/>.</param>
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

    /// <summary>Lets the text be laid out anew before it is drawn.</summary>
    internal void Forget() => block = null;

    protected override void ArrangeParts()
    {
        Renew();
        ground = FindUp<ISurface>();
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
        foreach (var link in links) link.DrawMark(painter);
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

    /// <summary>Light letters always have a dark line around them: painted wood, sky and meadows are too light for them.</summary>
    private TextStyle style => Theme.StyleOf(role) is { outline: 0 } plain && ink.g > LightInk
        ? plain with { outline = plain.size * ThinOutline, outlineColor = Theme.outline }
        : Theme.StyleOf(role);

    private Vector2 room => size + new Vector2(Slack, Slack);

    /// <summary>The text in its final place: in its usual size, or in the largest one that fits.</summary>
    private TextBlock Fit()
    {
        if (!bestFit) return LayOut(style, room.x);
        var block = Fit(room);
        return alike?.FindSize() is { } shared && shared < block.style.size ? LayOut(block.style with { size = shared }, room.x) : block;
    }

    private void Renew()
    {
        Forget();
        alike?.Change();
    }

    private TextBlock Fit(Vector2 room)
        => Fonts.Fit(text, style, room, Theme.small.size * 0.7f, maxLines, textAlign);

    private TextBlock LayOut(TextStyle style, float width) => Fonts.Layout(text, style, width, maxLines, textAlign);

    private void WriteNumber() => Write(number.Write(valueFormat));

    private void Write(string value)
    {
        if (!Utilities.Set(ref written, value)) return;
        foreach (var link in links) RemovePart(link);
        (text, links) = isForeign ? (value, []) : leadsNowhere ? (TextLink.Strip(value), []) : TextLink.TakeFrom(value);
        foreach (var link in links) AddPart(link);
        Renew();
        InvalidateLayout();
        OnTextChanged();
    }

    private void Change<T>(ref T field, T value)
    {
        if (!Utilities.Set(ref field, value)) return;
        Renew();
        InvalidateLayout();
    }
}
