using System.Globalization;
using System.Xml.Linq;
using KX;

namespace Stage.Drawing;

/// <summary>A part of a picture that can move by itself, together with everything nested in it.</summary>
/// <param name="name">The class of all groups in the file that belong to the limb.</param>
/// <param name="parent">The index of the parent limb, or -1 for the picture itself.</param>
/// <param name="joint">The pivot, in picture units.</param>
internal sealed record Limb(string name, int parent, Vector2 joint)
{
    /// <summary>
    /// Reads the limbs of a picture, parents before children. A group is a limb if it has a <c>transform-origin</c>, which is its pivot.
    /// </summary>
    public static Limb[] ReadAll(XDocument svg)
    {
        var limbs = new List<Limb>();
        foreach (var group in svg.Descendants().Where(element => element.Attribute("transform-origin") != null))
            limbs.Add(new((string)group.Attribute("class")!, Find(limbs, group.Parent!), ReadJoint(group)));
        return [.. limbs];
    }

    /// <summary>The index of the limb to which a shape belongs, or -1.</summary>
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
