using System.Text;
using System.Text.RegularExpressions;
using Stage.Drawing;

namespace Stage.Windows.Components;

// Words that lead somewhere. A text has them as "Beware of [towers](library://12)!"
public partial class TextComponent
{
    private const float MarkAlpha = 0.4f, PointedAlpha = 0.8f;

    /// <summary>Fingers are wider than words.</summary>
    private const float LinkMargin = 6;

    private TextLink[] links = [];

    /// <summary>Takes the targets out of a text, and remembers which words lead there. Those of one link stay in one line.</summary>
    private string TakeLinks(string value)
    {
        foreach (var link in links) RemovePart(link);
        links = [];
        if (!value.Contains("](", StringComparison.Ordinal)) return value;
        var (plain, found, end) = (new StringBuilder(), new List<TextLink>(), 0);
        foreach (Match link in Link().Matches(value))
        {
            var words = link.Groups["words"].Value.Replace(' ', '\u00a0');
            plain.Append(value, end, link.Index - end);
            found.Add(new(link.Groups["target"].Value, plain.Length, words.Length));
            plain.Append(words);
            end = link.Index + link.Length;
        }
        links = [.. found.Select(AddPart)];
        return plain.Append(value, end, value.Length - end).ToString();
    }

    private void PlaceLinks()
    {
        if (links.Length == 0) return;
        block ??= Fit();
        var corner = FindCorner(block);
        foreach (var link in links)
        {
            var place = block.Find(link.words.start, link.words.length) ?? default;
            link.Arrange(new(corner.x + place.x - LinkMargin, corner.y + place.y, place.width + 2 * LinkMargin, place.height));
        }
    }

    /// <summary>As if somebody had gone over them with a brush.</summary>
    private void DrawMarks(Painter painter)
    {
        foreach (var link in links)
        {
            if (!link.isActive) continue;
            var (place, height) = (link.rect, link.size.y * 0.4f);
            painter.Fill(new(link.position.x, link.position.y + place.height - height - 2, place.width, height),
                Theme.accent.WithAlpha(link.isPointedAt ? PointedAlpha : MarkAlpha), height / 2);
        }
    }

    [GeneratedRegex(@"\[(?<words>[^\[\]]+)\]\((?<target>\w+://\w*)\)")]
    private static partial Regex Link();
}
