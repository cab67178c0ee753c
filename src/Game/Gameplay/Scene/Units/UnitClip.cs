using KX.Engine;
using Stage.Drawing;
using VL2.Database;

namespace VL2.Gameplay.Scene.Units;

/// <summary>
/// One movement of a people's units, from all sides. Only one picture of all units is read in each frame, or the match would falter
/// when whole armies set out or change their weapons: until then the last one stands in.
/// </summary>
internal sealed class UnitClip(Pictures pictures, UnitInfo unit, UnitInfoAnimated.AnimationClipType type)
{
    /// <summary>The frame in which a picture was read, for whichever units.</summary>
    private static int lastRead;

    private readonly UnitInfoAnimated.Animation animation = unit.animatedInfoSource!.GetAnimation(type);

    /// <summary>Pictures know all movements of a unit, each by its name.</summary>
    private readonly string movement = $"{type}".ToLowerInvariant();
    private readonly Dictionary<(int view, int frame, string? weapon), Picture> frames = [];
    private readonly Picture?[] last = new Picture?[3];
    private int readAhead;

    /// <summary>Rounds a second.</summary>
    public float speed => animation.speed;

    /// <summary>Whoever looks to the left is seen in a mirror.</summary>
    public static bool IsMirrored(int orientation) => orientation > UnitInfoAnimated.DIRECTIONS_COUNT / 2;

    /// <param name="moment">Of the round: 0 is its beginning, 1 its end.</param>
    /// <param name="weapon">Its colour; none for the usual one.</param>
    public Picture Get(int orientation, float moment, string? weapon = null)
    {
        var (view, frame) = (animation.textures.Length == 1 ? 0 : GetView(orientation), (int)(moment * animation.framesCount));
        if (frames.TryGetValue((view, frame, weapon), out var picture)) return picture;
        return last[view] is { } standIn && lastRead == Frame.Number ? standIn : Read(view, frame, weapon);
    }

    /// <summary>Reads another picture before it is needed. Answers no when all have been read, but for those of better weapons.</summary>
    public bool ReadAhead()
    {
        if (lastRead == Frame.Number) return true;
        if (readAhead == animation.textures.Length * animation.framesCount) return false;
        Read(readAhead / animation.framesCount, readAhead % animation.framesCount, weapon: null);
        readAhead++;
        return true;
    }

    private Picture Read(int view, int frame, string? weapon)
    {
        lastRead = Frame.Number;
        var kind = new PictureKind(moment: (float)frame / animation.framesCount, movement: movement, color: weapon);
        return last[view] = frames[(view, frame, weapon)] = pictures.Get(animation.textures[view], kind);
    }

    /// <summary>From behind those who go up, from the front those who come down.</summary>
    /// <returns>The number of the picture where there are three.</returns>
    public static int GetView(int orientation)
    {
        var fromTop = IsMirrored(orientation) ? UnitInfoAnimated.DIRECTIONS_COUNT - orientation : orientation;
        return 1 + int.Sign(fromTop - 2);
    }
}
