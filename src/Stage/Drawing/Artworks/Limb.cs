using System.Globalization;
using System.Xml.Linq;
using KX;

namespace Stage.Drawing;

/// <summary>A part of a picture that moves by itself, and takes along all that is painted within it.</summary>
/// <param name="name">The class of the groups that make up the limb. They needn't lie next to each other.</param>
/// <param name="parent">The number of the limb to which this one is fastened; -1 for the picture itself.</param>
/// <param name="joint">The place where the limb is fastened, in the units of the picture.</param>
internal sealed record Limb(string name, int parent, Vector2 joint)
{
    /// <summary>
    /// Reads the limbs of a picture, each before those that it takes along. A group is a limb if it says by <c>transform-origin</c> where it turns.
    /// </summary>
    public static Limb[] ReadAll(XDocument svg)
    {
        var limbs = new List<Limb>();
        foreach (var group in svg.Descendants().Where(element => element.Attribute("transform-origin") != null))
            limbs.Add(new((string)group.Attribute("class")!, Find(limbs, group.Parent!), ReadJoint(group)));
        return [.. limbs];
    }

    /// <summary>The number of the limb to which a shape belongs, or -1.</summary>
    public static int Find(IReadOnlyList<Limb> limbs, XElement shape)
    {
        foreach (var element in shape.AncestorsAndSelf())
            for (var i = 0; i < limbs.Count; i++)
                if (limbs[i].name == (string?)element.Attribute("class")) return i;
        return -1;
    }

    private static Vector2 ReadJoint(XElement group)
    {
        var numbers = ((string)group.Attribute("transform-origin")!).Split(' ');
        return new(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[1], CultureInfo.InvariantCulture));
    }
}
