using System.Globalization;
using System.Xml.Linq;

namespace Stage.Drawing;

/// <summary>
/// Shows the <c>animateTransform</c> animations of a picture at a single moment. The moment is given as a share of the loop, so the durations in the
/// file don't matter.
/// </summary>
internal static class SvgAnimation
{
    /// <summary>Moves all animated parts to their places at this moment of the loop, from 0 to 1.</summary>
    /// <param name="name">The class of the animation to play. Parts without such an animation play the last one that they have in the file.</param>
    public static void Apply(XDocument svg, float moment, string? name)
    {
        var all = svg.Descendants("{http://www.w3.org/2000/svg}animateTransform");
        foreach (var movement in all.OrderBy(movement => name != null && (string?)movement.Attribute("class") == name).ToList())
        {
            var places = ((string)movement.Attribute("values")!).Split(';').Select(ReadNumbers).ToArray();
            var index = moment * (places.Length - 1);
            var (from, to) = (places[(int)index], places[int.Min((int)index + 1, places.Length - 1)]);
            var place = from.Zip(to, (a, b) => float.Lerp(a, b, index % 1).ToString(CultureInfo.InvariantCulture));
            movement.Parent!.SetAttributeValue("transform", $"{(string)movement.Attribute("type")!}({string.Join(' ', place)})");
            movement.Remove();
        }
    }

    private static float[] ReadNumbers(string place)
        => [.. place.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
}
