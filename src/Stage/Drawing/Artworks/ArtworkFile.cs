using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using KX;
using ShimSkiaSharp;
using Svg.Skia;

namespace Stage.Drawing;

/// <summary>Reads artworks from SVG files. Files with scripts or external references are refused.</summary>
internal static class ArtworkFile
{
    /// <summary>Throws when the file is missing or broken, or refers to anything outside itself.</summary>
    public static Artwork Read(string file, PictureVariant variant)
    {
        var svg = Load(file);
        Check(svg);
        PictureMark[] marks = [.. TakeViews(svg.Root!, variant), .. TakeMarks(svg)];
        var size = ReadSize(svg.Root!);
        var limbs = variant.isPuppet ? Limb.ReadAll(svg) : [];
        var gestures = variant.isPuppet ? PuppetGesture.ReadAll(svg, limbs) : [];
        if (variant.isPuppet) svg.Descendants().Attributes("display").Remove();
        SvgAnimation.Apply(svg, variant.moment, variant.movement);
        if (variant.color != null) svg.Root!.SetAttributeValue("color", variant.color);
        if (variant.isStill) svg.Descendants().Where(element => (string?)element.Attribute("class") == "moving").Remove();
        return new(size, marks, ReadLayers(svg, limbs)) { limbs = limbs, gestures = gestures };
    }

    /// <summary>Returns the size of a picture, so that a bitmap that replaces it gets the same size.</summary>
    public static Vector2 ReadSize(string file) => ReadSize(Load(file).Root!);

    private static XDocument Load(string file)
    {
        using var content = File.OpenRead(file); // given a path, the reader would treat it as a URL and turn "%20" into a space
        using var reader = XmlReader.Create(content, new() { DtdProcessing = DtdProcessing.Ignore, IgnoreProcessingInstructions = true });
        return XDocument.Load(reader);
    }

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

    /// <summary>Whether a value contains a <c>url()</c> that leads outside the file. A URL within the file starts with #.</summary>
    private static bool HasOutsideUrl(string value) => Regex.IsMatch(value, @"url\(\s*[""']?\s*[^#""'\s]", RegexOptions.IgnoreCase);

    private static bool IsInside(string reference) => reference.StartsWith('#') || reference.StartsWith("data:image/");

    /// <summary>
    /// Removes the <c>view</c> elements. If <paramref name="variant"/> selects one of them, the picture gets its frame. A view with an id is the
    /// frame of a part. A view without an id is the frame of the extended picture.
    /// </summary>
    /// <returns>The parts and their frames.</returns>
    private static PictureMark[] TakeViews(XElement root, PictureVariant variant)
    {
        var views = root.Elements().Where(element => element.Name.LocalName == "view").ToArray();
        views.Remove();
        if ((variant.isOpen || variant.part != null) && Array.Find(views, view => (string?)view.Attribute("id") == variant.part) is { } chosen)
            OpenView(root, (string)chosen.Attribute("viewBox")!);
        var parts = views.Where(view => view.Attribute("id") != null).Select(ReadPart).ToArray();
        if (variant.part != null) TakePart(root, variant.part, [.. parts.Select(part => part.name)]);
        return parts;
    }

    private static void OpenView(XElement root, string viewBox)
    {
        root.SetAttributeValue("viewBox", viewBox);
        root.Elements().Attributes("clip-path").Remove();
        root.Descendants().Where(element => (string?)element.Attribute("class") == "framed").Remove();
    }

    /// <summary>
    /// Removes everything but this part. If no shape belongs to the part, it is the background, and only the other parts are removed.
    /// </summary>
    private static void TakePart(XElement root, string part, string[] parts)
    {
        var own = root.Descendants().Where(element => (string?)element.Attribute("class") == part).ToArray();
        var kept = own.SelectMany(element => element.AncestorsAndSelf()).ToHashSet();
        root.Descendants().Where(element => !kept.Contains(element) && Array.IndexOf(parts, (string?)element.Attribute("class")) >= 0).Remove();
        if (own.Length == 0) return;
        kept.UnionWith(own.SelectMany(element => element.Descendants()));
        kept.UnionWith(root.Descendants("{http://www.w3.org/2000/svg}defs").SelectMany(element => element.DescendantsAndSelf()));
        root.Descendants().Where(element => !kept.Contains(element)).Remove();
    }

    private static PictureMark ReadPart(XElement view)
    {
        var box = Array.ConvertAll(((string)view.Attribute("viewBox")!).Split(' '), number => float.Parse(number, CultureInfo.InvariantCulture));
        return new((string)view.Attribute("id")!, new(box[0], box[1]), new(box[0] + box[2], box[1] + box[3]));
    }

    /// <summary>Reads the size from the view box, otherwise from width and height. Also sets the width and height to this size.</summary>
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

    /// <summary>Removes the invisible lines that mark places, and returns their marks.</summary>
    private static PictureMark[] TakeMarks(XDocument svg)
    {
        var lines = svg.Descendants("{http://www.w3.org/2000/svg}line").Where(line => line.Attribute("class") != null).ToList();
        lines.Remove();
        return [.. lines.Select(line => new PictureMark((string)line.Attribute("class")!, ReadPlace(line, "x1", "y1"), ReadPlace(line, "x2", "y2")))];
    }

    private static Vector2 ReadPlace(XElement line, string x, string y) => new((float)line.Attribute(x)!, (float)line.Attribute(y)!);

    /// <summary>
    /// Splits the picture into layers of consecutive shapes. A new layer starts where the use of the owner's colour, the movement or the limb
    /// changes. Every layer keeps all transforms and clips of the picture.
    /// </summary>
    private static Layer[] ReadLayers(XDocument svg, Limb[] limbs)
    {
        using var loaded = new SKSvg();
        using var reader = svg.CreateReader();
        _ = loaded.Load(reader) ?? throw new FormatException("It can't be drawn");
        var commands = loaded.Model!.Commands!;
        var layers = new List<((bool isOwners, bool isMoving, int limb) way, HashSet<CanvasCommand> shapes)>();
        foreach (var shape in commands.OfType<DrawPathCanvasCommand>())
        {
            var source = FindSource(svg, shape);
            var way = (IsPartOf(source, "owner"), IsPartOf(source, "moving"), Limb.Find(limbs, source));
            if (layers.Count == 0 || layers[^1].way != way) layers.Add((way, new(ReferenceEqualityComparer.Instance)));
            layers[^1].shapes.Add(shape);
        }
        return [.. layers.Select(layer => new Layer(Render(layer.shapes), layer.way.isOwners, layer.way.isMoving, layer.way.limb))];

        SkiaSharp.SKPicture Render(HashSet<CanvasCommand> shapes) => loaded.SkiaModel.ToSKPicture(new(loaded.Model.CullRect,
            [.. commands.Where(command => command is not DrawPathCanvasCommand || shapes.Contains(command))]))!;
    }

    /// <summary>Finds the element from which a shape was drawn. Its address lists the index of each element on the way down from the root.</summary>
    private static XElement FindSource(XDocument svg, CanvasCommand shape)
        => shape.SourceElementAddress!.Split('/')
        .Aggregate(svg.Root!, (group, number) => group.Elements().ElementAt(int.Parse(number, CultureInfo.InvariantCulture)));

    private static bool IsPartOf(XElement shape, string name) => shape.AncestorsAndSelf().Any(element => (string?)element.Attribute("class") == name);
}
