using KX;
using Stage.Particles;

namespace VL2.Rewards;

/// <summary>Icons of a resource that spray from its picture.</summary>
internal static class ResourceFountain
{
    private const int Most = 16;

    public static Emitter Of(DropEntry entry) => new(new(entry.resource.info.iconResource)
    {
        burst = int.Min(entry.count, Most), life = (0.7f, 1.2f), speed = (260, 620), direction = (-115, -65), scale = (0.5f, 0.9f),
        spin = (-300, 300), gravity = new(0, 1300), colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    });
}
