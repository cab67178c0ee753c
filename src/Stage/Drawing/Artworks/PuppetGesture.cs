using System.Globalization;
using System.Xml.Linq;
using KX;

namespace Stage.Drawing;

/// <summary>An animation of a <see cref="Puppet"/>: its limbs go from one pose to the next.</summary>
/// <param name="name">The class of the gesture's <c>animateTransform</c> elements in the picture's file.</param>
public sealed record PuppetGesture(string name, float seconds)
{
    private readonly List<LimbMotion> turns = [];

    private readonly record struct LimbMotion(int limb, string type, Vector2[] poses);

    internal static PuppetGesture[] ReadAll(XDocument svg, IReadOnlyList<Limb> limbs)
    {
        var gestures = new List<PuppetGesture>();
        foreach (var movement in svg.Descendants("{http://www.w3.org/2000/svg}animateTransform"))
        {
            var name = (string)movement.Attribute("class")!;
            var gesture = gestures.Find(known => known.name == name);
            if (gesture == null) gestures.Add(gesture = new(name, ReadNumber(((string)movement.Attribute("dur")!).TrimEnd('s'))));
            var poses = ((string)movement.Attribute("values")!).Split(';').Select(ReadPose).ToArray();
            gesture.turns.Add(new(Limb.Find(limbs, movement.Parent!), (string)movement.Attribute("type")!, poses));
        }
        return [.. gestures];
    }

    /// <param name="moment">Progress of the gesture, from 0 to 1.</param>
    internal void Apply(Puppet puppet, float moment)
    {
        foreach (var (limb, type, poses) in turns)
        {
            var index = float.Clamp(moment, 0, 1) * (poses.Length - 1);
            var (from, to, way) = (poses[(int)index], poses[int.Min((int)index + 1, poses.Length - 1)], index % 1);
            var pose = from + (to - from) * (way * way * (3 - 2 * way)); // ease in and out, since heavy limbs start and stop slowly
            if (type == "rotate") puppet.Move(limb, default, pose.x, Vector2.one);
            else if (type == "translate") puppet.Move(limb, pose, 0, Vector2.one);
            else puppet.Move(limb, default, 0, pose);
        }
    }

    private static Vector2 ReadPose(string text)
    {
        var numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ReadNumber).ToArray();
        return new(numbers[0], numbers[^1]);
    }

    private static float ReadNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
