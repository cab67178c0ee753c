using System.Globalization;
using System.Xml.Linq;

namespace Stage.Drawing;

/// <summary>
/// Parts of a picture move round and round by <c>animateTransform</c>, as in a browser. Here only the values count: how long a round takes is up to
/// whoever shows the picture.
/// </summary>
internal static class Movement
{
    /// <summary>Puts all parts where they are at a moment of the round: 0 is its beginning, 1 its end.</summary>
    /// <param name="name">
    /// The class of the movement that is meant. What has none of that class moves as usual. The last one of a part counts, as in a browser.
    /// </param>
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
