using System.Text;
using System.Text.RegularExpressions;
using KX;
using Stage.Drawing;
using Stage.Sounds;

namespace Stage.Windows.Components;

/// <summary>A link within a text, written as "Beware of [towers](library://12)!"</summary>
public sealed partial class TextLink(string target, int start, int length) : WindowComponent
{
    private const float HighlightAlpha = 0.4f, PointedAlpha = 0.8f;

    /// <summary>Extra width at both ends of a link, so that fingers can hit short words.</summary>
    private const float FingerMargin = 6;

    public string target { get; } = target;

    public bool isPointedAt { get; private set; }

    /// <summary>Links don't work in windows that let the pointer through, such as the HUD of a battle.</summary>
    public bool isActive => window is { letsPointerThrough: false };

    public override bool takesPointer => isActive;
    public override bool isSelectable => isActive;
    public override string description => $"link to {target}";

    /// <summary>Removes the link targets from a text and returns the links. The words of a link stay on one line.</summary>
    internal static (string plain, TextLink[] links) Extract(string text)
    {
        if (!text.Contains("](", StringComparison.Ordinal)) return (text, []);
        var (plain, links, end) = (new StringBuilder(), new List<TextLink>(), 0);
        foreach (Match link in Link().Matches(text))
        {
            var words = link.Groups["words"].Value.Replace(' ', '\u00a0');
            plain.Append(text, end, link.Index - end);
            links.Add(new(link.Groups["target"].Value, plain.Length, words.Length));
            plain.Append(words);
            end = link.Index + link.Length;
        }
        return (plain.Append(text, end, text.Length - end).ToString(), [.. links]);
    }

    /// <summary>Removes the link targets and keeps the words.</summary>
    internal static string Strip(string text) => Link().Replace(text, "${words}");

    /// <param name="corner">The upper left corner of the text that contains the link.</param>
    internal void PlaceOver(TextBlock text, Vector2 corner)
    {
        var place = text.Find(start, length) ?? default;
        Arrange(new(corner.x + place.x - FingerMargin, corner.y + place.y, place.width + 2 * FingerMargin, place.height));
    }

    /// <summary>Highlights the link with a brush stroke behind the lower part of its letters.</summary>
    internal void DrawHighlight(Painter painter)
    {
        if (!isActive) return;
        var height = size.y * 0.4f;
        var place = new Rect(position.x, position.y + size.y - height - 2, size.x, height);
        painter.Fill(place, Theme.accent.WithAlpha(isPointedAt ? PointedAlpha : HighlightAlpha), height / 2);
    }

    public override bool OnPointerDown(PointerEvent press) => press.button == 0;

    public override bool OnPointerClicked(PointerEvent click) => OnSubmit();

    public override void OnPointerEntered(PointerEvent move) => isPointedAt = true;

    public override void OnPointerExited(PointerEvent move) => isPointedAt = false;

    public override bool OnSubmit()
    {
        Sound.Play(Theme.pressSound);
        WindowInput.FollowLink(target);
        return true;
    }

    [GeneratedRegex(@"\[(?<words>[^\[\]]+)\]\((?<target>\w+://\w*)\)")]
    private static partial Regex Link();
}
