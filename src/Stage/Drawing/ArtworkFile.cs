using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using KX;
using SkiaSharp;
using Svg.Skia;

namespace Stage.Drawing;

/// <summary>
/// Reads artworks from SVG files. Each must be complete in itself: a file that runs scripts or refers to anything outside
/// is refused, so nothing is ever fetched.
/// </summary>
internal static class ArtworkFile
{
    /// <summary>Throws when the file is missing, broken or refers to something outside.</summary>
    public static Artwork Read(string file, PictureKind kind)
    {
        using var reader = XmlReader.Create(file, new() { DtdProcessing = DtdProcessing.Ignore, IgnoreProcessingInstructions = true });
        var svg = XDocument.Load(reader);
        Check(svg);
        var size = ReadSize(svg.Root!);
        var marks = ReadMarks(svg);
        Movement.Apply(svg, kind.moment);
        if (kind.color != null) svg.Root!.SetAttributeValue("color", kind.color);
        if (kind.isStill) svg.Descendants().Where(element => (string?)element.Attribute("class") == "moving").Remove();
        return FindOwner(svg) == null ? new(size, marks, Render(svg))
            : new(size, marks, Render(Cut(svg, Part.Below)), Render(Cut(svg, Part.Owner)), Render(Cut(svg, Part.Above)));
    }

    private enum Part { Below, Owner, Above }

    private static XElement? FindOwner(XDocument svg)
        => svg.Descendants().FirstOrDefault(element => (string?)element.Attribute("id") == "owner" && element.HasElements);

    private static void Check(XDocument svg)
    {
        if (svg.Root!.Name.LocalName != "svg") throw new FormatException("This is no SVG");
        if (svg.Descendants().Any(element => element.Name.LocalName == "script")) throw new FormatException("Pictures can't run scripts");
        if (svg.Descendants("{http://www.w3.org/2000/svg}style").Any(style => HasOutsideUrl(style.Value) || style.Value.Contains("@import")))
            throw new FormatException("Styles can't refer to anything outside");
        foreach (var attribute in svg.Descendants().Attributes())
            if (attribute.Name.LocalName == "href" && !IsInside(attribute.Value) || HasOutsideUrl(attribute.Value))
                throw new FormatException($"Pictures can't refer to anything outside: {attribute}");
    }

    /// <summary>Fills and clips name their gradients and shapes as url(#name).</summary>
    private static bool HasOutsideUrl(string value) => Regex.IsMatch(value, @"url\(\s*[""']?\s*[^#""'\s]", RegexOptions.IgnoreCase);

    private static bool IsInside(string reference) => reference.StartsWith('#') || reference.StartsWith("data:image/");

    /// <summary>The view box says how large the picture is painted; without one its width and height do.</summary>
    private static Vector2 ReadSize(XElement root)
    {
        var box = ((string?)root.Attribute("viewBox"))?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var (width, height) = box is { Length: 4 } ? (box[2], box[3]) : ((string?)root.Attribute("width"), (string?)root.Attribute("height"));
        if (!float.TryParse(width, CultureInfo.InvariantCulture, out var x) || !float.TryParse(height, CultureInfo.InvariantCulture, out var y)
            || !(x > 0 && y > 0)) throw new FormatException("It has no viewBox");
        root.SetAttributeValue("width", x.ToString(CultureInfo.InvariantCulture));
        root.SetAttributeValue("height", y.ToString(CultureInfo.InvariantCulture));
        return new(x, y);
    }

    private static Mark[] ReadMarks(XDocument svg)
        => [.. from line in svg.Descendants("{http://www.w3.org/2000/svg}line")
               where line.Attribute("class") != null
               select new Mark((string)line.Attribute("class")!, ReadPlace(line, "x1", "y1"), ReadPlace(line, "x2", "y2"))];

    private static Vector2 ReadPlace(XElement line, string x, string y) => new((float)line.Attribute(x)!, (float)line.Attribute(y)!);

    /// <summary>A copy in which only one part is seen. The others become definitions, so that references to them still hold.</summary>
    private static XDocument Cut(XDocument svg, Part part)
    {
        var copy = new XDocument(svg);
        var owner = FindOwner(copy)!;
        for (var element = owner; element.Parent != null; element = element.Parent)
        {
            if (part != Part.Below) Hide(element.ElementsBeforeSelf());
            if (part != Part.Above) Hide(element.ElementsAfterSelf());
        }
        if (part != Part.Owner) Hide([owner]);
        return copy;
    }

    private static void Hide(IEnumerable<XElement> elements)
    {
        foreach (var element in elements.ToList())
            if (element.Name.LocalName is not ("defs" or "style")) element.ReplaceWith(new XElement(element.Name.Namespace + "defs", element));
    }

    private static SKPicture Render(XDocument svg)
    {
        using var loaded = new SKSvg();
        var picture = loaded.FromSvg(svg.ToString(SaveOptions.DisableFormatting)) ?? throw new FormatException("It can't be drawn");
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(new SKRect(0, 0, (float)svg.Root!.Attribute("width")!, (float)svg.Root.Attribute("height")!)).DrawPicture(picture);
        return recorder.EndRecording();
    }
}
