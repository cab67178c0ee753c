using System.Globalization;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A single-line text field.</summary>
public partial class InputFieldComponent : WindowComponent
{
    private static readonly HollowSurface hollow = new(Theme.parchment, Theme.slotRadius);

    private readonly TextEditor editor = new();
    private LocalizationKey placeholderKey;
    private bool hasFocus;
    private float sinceChange;
    private float scrolled;

    public InputFieldComponent()
    {
        padding = (Theme.gap, 8);
        box.minimum = new(220, 56);
    }

    /// <summary>Setting the text doesn't raise <see cref="Changed"/>.</summary>
    public string text
    {
        get => editor.text;
        set => editor.Set(value);
    }

    /// <summary>Shown while the field is empty.</summary>
    public string placeholder { get; private set; } = "";

    public int maxLength
    {
        get => editor.maxLength;
        set => editor.maxLength = value;
    }

    public Color color { get; set; } = Theme.ink;

    /// <summary>Whether the text is masked and can't be copied, as for passwords.</summary>
    public bool isSecret { get; set; }

    public bool interactable { get; set; } = true;

    /// <summary>Raised after each change by the player.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when the player submits the text and when the field loses the focus.</summary>
    public event Action<string>? EndEdit;

    /// <summary>Raised when the player submits the text, usually with Enter.</summary>
    public event Action? Submitted;

    public override bool takesPointer => true;
    public override bool isFocusable => interactable;
    public override bool isSelectable => interactable;
    public override bool staysInView => true;
    public override string? description => $"input \"{(seen.Length > 0 ? seen : placeholder)}\"";

    /// <summary>The unfinished word from an input method, if this field has the focus.</summary>
    private string word => hasFocus ? TextComposition.text : "";

    /// <summary>The text as shown. It includes a word that the player is still composing with an input method.</summary>
    private string seen
    {
        get
        {
            var all = word == "" ? text : text[..editor.start] + word + text[editor.end..];
            return isSecret ? new('•', all.Length) : all;
        }
    }

    /// <summary>Selects everything, so that typing replaces it.</summary>
    public void SelectText() => editor.SelectAll();

    /// <summary>Copies the text, selection and limits of another field.</summary>
    public void Follow(InputFieldComponent other)
    {
        (maxLength, isSecret, placeholder, text) = (other.maxLength, other.isSecret, other.placeholder, other.text);
        editor.MoveTo(other.editor.anchor, false);
        editor.MoveTo(other.editor.caret, true);
    }

    /// <summary>Replaces the text and raises <see cref="Changed"/>, as if the player had typed the new text.</summary>
    public void Write(string text) => Edit(() => editor.Set(text));

    public void SetPlaceholder(LocalizationKey key) => (placeholderKey, placeholder) = (key, Localization.Get(key));

    public void SetPlaceholder(string text) => (placeholderKey, placeholder) = (default, text);

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        if (!placeholderKey.IsNone()) SetPlaceholder(placeholderKey);
    }

    public override bool OnPointerDown(PointerEvent press)
    {
        if (!interactable) return false;
        editor.MoveTo(PlaceAt(press), Keyboard.IsDown(Key.Shift));
        sinceChange = 0;
        return true;
    }

    /// <summary>Extends the selection to the pointer.</summary>
    public override void OnPointerMoved(PointerEvent move) => editor.MoveTo(PlaceAt(move), true);
    public override bool OnDragBegin(PointerEvent press, PointerEvent move) => hasFocus;
    public override void OnDragged(PointerEvent move) => editor.MoveTo(PlaceAt(move), true);

    public override void OnFocusGained() => (hasFocus, sinceChange) = (true, 0);

    public override void OnFocusLost()
    {
        if (!hasFocus) return;
        hasFocus = false;
        EndEdit?.Invoke(text);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        sinceChange += Frame.UnscaledDeltaTime;
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(hollow, rect, Color.white);
        var inside = padding.Inside(rect);
        var caretAt = WidthOf(word == "" ? editor.caret : editor.start + TextComposition.caret);
        var longest = MathF.Max(0, WidthOf(seen.Length) - inside.width + 3); // after deleting at the end, the remaining text scrolls back into view
        scrolled = Math.Clamp(MathF.Min(scrolled, longest), MathF.Max(0, caretAt - inside.width + 3), caretAt);
        painter.PushClip(inside);
        if (word != "")
            painter.Fill(Part(WidthOf(editor.start), WidthOf(editor.start + word.Length)) with { y = size.y / 2 + 13, height = 2 }, color);
        else if (hasFocus && editor.start != editor.end)
            painter.Fill(Part(WidthOf(editor.start), WidthOf(editor.end)), Theme.accent.WithAlpha(0.5f), 4);
        var shown = seen.Length > 0 ? Fonts.Layout(seen, Theme.body)
            : Fonts.Fit(placeholder, Theme.body, new(inside.width, size.y), Theme.small.size, maxLines: 1);
        painter.Draw(shown, new(inside.x - scrolled, (size.y - shown.size.y) / 2), seen.Length > 0 ? color : Theme.paleInk);
        if (hasFocus && sinceChange % 1 < 0.6f) painter.Fill(Part(caretAt, caretAt + 2.5f), Theme.ink);
        painter.PopClip();

        Rect Part(float from, float to) => new(inside.x - scrolled + from, size.y / 2 - 15, to - from, 30);
    }

    private float WidthOf(int letters) => letters == 0 ? 0 : Fonts.Layout(seen[..letters], Theme.body).size.x;

    /// <summary>The caret position that is nearest to the pointer.</summary>
    private int PlaceAt(PointerEvent at)
    {
        var x = ToLocal(at.position).x - padding.left + scrolled;
        return StringInfo.ParseCombiningCharacters(text).Append(text.Length).MinBy(place => MathF.Abs(WidthOf(place) - x));
    }
}
