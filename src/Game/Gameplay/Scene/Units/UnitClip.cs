using KX.Engine;
using Stage.Drawing;
using VL2.Database;

namespace VL2.Gameplay.Scene.Units;

/// <summary>
/// One movement of a people's units, from all sides. Its pictures are read when they are first needed, but only one in each frame, or
/// whole armies that change their weapons would make the match falter: until then the last one stands in.
/// </summary>
internal sealed class UnitClip(Pictures pictures, UnitInfo unit, UnitInfoAnimated.AnimationClipType type)
{
    private readonly UnitInfoAnimated.Animation animation = unit.animatedInfoSource!.GetAnimation(type);
    private readonly Dictionary<(int view, int frame, string? weapon), Picture> frames = [];
    private readonly Picture?[] last = new Picture?[3];
    private int lastRead;

    /// <summary>Rounds a second.</summary>
    public float speed => animation.speed;

    /// <summary>Whoever looks to the left is seen in a mirror.</summary>
    public static bool IsMirrored(int orientation) => orientation > UnitInfoAnimated.DIRECTIONS_COUNT / 2;

    /// <param name="moment">Of the round: 0 is its beginning, 1 its end.</param>
    /// <param name="weapon">Its colour; none for the usual one.</param>
    public Picture Get(int orientation, float moment, string? weapon = null)
    {
        var (view, frame) = (GetView(orientation), (int)(moment * animation.framesCount));
        if (frames.TryGetValue((view, frame, weapon), out var picture)) return picture;
        if (last[view] is { } standIn && lastRead == Frame.Number) return standIn;
        lastRead = Frame.Number;
        picture = pictures.Get(animation.textures[view], new(moment: (float)frame / animation.framesCount, color: weapon));
        return last[view] = frames[(view, frame, weapon)] = picture;
    }

    /// <summary>From behind those who go up, from the front those who come down.</summary>
    private int GetView(int orientation)
    {
        if (animation.textures.Length == 1) return 0;
        var fromTop = IsMirrored(orientation) ? UnitInfoAnimated.DIRECTIONS_COUNT - orientation : orientation;
        return 1 + int.Sign(fromTop - 2);
    }
}
