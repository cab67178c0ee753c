using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay.Modules.Units;
using static VL2.Database.UnitInfoAnimated;
using ZoneType = VL2.Database.Map.ZoneType;

namespace VL2.Gameplay.Scene.Units;

/// <summary>How the units of one player look.</summary>
/// <param name="size">The height of the soldiers' pictures, in units of the map.</param>
internal sealed class UnitLook(Pictures pictures, UnitInfo unit, float size)
{
    /// <summary>Where the feet of a unit stand on its picture, from the middle down.</summary>
    private const float Feet = 0.4f;

    /// <summary>How far the step of one unit can be before that of another, as a part of the round.</summary>
    private const float Unevenness = 0.2f;

    /// <summary>The colours of weapons: better forges make better ones, which one sees from afar.</summary>
    private static readonly string?[] weapons = [null, "#7fe0ff", "#ffd23a", "#ff7a3a", "#d67bff"];

    private readonly UnitClip march = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Move);
    private readonly UnitClip crawl = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Crawl);
    private readonly UnitClip attack = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Attack);
    private readonly UnitClip idle = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Idle);
    private readonly UnitClip fall = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Death);

    /// <summary>How the unit moves as a whole. Soldiers in a rare uniform can have movements of their own.</summary>
    public UnitInfo.Animations movements => unit.animations!;

    /// <param name="offset">How many pictures the unit is ahead of the others.</param>
    /// <param name="isDucked">Whether the unit creeps.</param>
    public Quad March(int orientation, float moment, int offset, int weapon, bool isDucked = false)
        => Show(isDucked ? crawl : march, orientation, moment + Unevenness * offset / unit.moveFramesCount, weapon);

    /// <summary>A unit that stands: it breathes, or it fights. Nobody does so in step.</summary>
    /// <param name="time">The time in seconds.</param>
    /// <param name="number">Any number of the unit's own.</param>
    public Quad Stand(int orientation, float time, int number, int weapon, bool isFighting)
    {
        var clip = isFighting ? attack : idle;
        return Show(clip, orientation, time * clip.speed + number % 8 / 8f, weapon);
    }

    /// <summary>A unit that has died. Some fall on their backs, some forwards, and some turn over in the air.</summary>
    /// <param name="time">Seconds since the unit's death.</param>
    /// <param name="toRight">Whether the blow has thrown the unit to the right.</param>
    /// <param name="way">Any number. Each third unit falls in the same way.</param>
    public Quad Fall(float time, bool toRight, int way)
    {
        var moment = float.Min(1, time * fall.speed);
        var body = Show(fall.Get(0, moment), toRight != (way % 3 == 1));
        return way % 3 == 2 ? body with { angle = (toRight ? 360 : -360) * (1 - moment) } : body;
    }

    /// <inheritdoc cref="UnitClip.ReadAhead"/>
    public bool ReadAhead() => march.ReadAhead() || attack.ReadAhead() || crawl.ReadAhead() || fall.ReadAhead() || idle.ReadAhead();

    private Quad Show(UnitClip clip, int orientation, float moment, int weapon)
        => Show(clip.Get(orientation, moment % 1, weapons[int.Min(weapon, weapons.Length - 1)]), UnitClip.IsMirrored(orientation));

    private Quad Show(Picture picture, bool isMirrored)
    {
        var scale = size / picture.size.y;
        return new() { picture = picture, position = new(0, size * Feet), scale = new(isMirrored ? -scale : scale, scale) };
    }
}

/// <summary>
/// One movement of a people's units, from all sides. Only one picture of all units is read in each frame, or the match would falter when whole armies
/// set out or change their weapons: until then the last one stands in.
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

    /// <summary>How many rounds the movement has in a second.</summary>
    public float speed => animation.speed;

    /// <summary>Whether a unit looks to the left, and is seen in a mirror.</summary>
    public static bool IsMirrored(int orientation) => orientation > UnitInfoAnimated.DIRECTIONS_COUNT / 2;

    /// <summary>The side from which a unit is seen: from behind if it goes up, from the front if it comes down.</summary>
    /// <returns>The number of the view: a unit is painted from three sides.</returns>
    public static int GetView(int orientation)
    {
        var fromTop = IsMirrored(orientation) ? UnitInfoAnimated.DIRECTIONS_COUNT - orientation : orientation;
        return 1 + int.Sign(fromTop - 2);
    }

    /// <param name="moment">The moment of the round, from 0 at its beginning to 1 at its end.</param>
    /// <param name="weapon">The colour of the weapon; none for the usual one.</param>
    public Picture Get(int orientation, float moment, string? weapon = null)
    {
        var view = animation.textures.Length == 1 ? 0 : GetView(orientation);
        var frame = (int)(moment * animation.framesCount);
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
}

/// <summary>What a living unit is about, as its body shows.</summary>
internal static class UnitDoing
{
    /// <summary>How far from a building of somebody else soldiers raise their weapons.</summary>
    private const float StormDistance = 110;

    public static AnimationClipType Find(Unit unit, UnitGroup group, bool storms)
    {
        ref var values = ref unit.values;
        if (values.freezeTimer > 0) return AnimationClipType.Move; // it stays as the frost has found it, in the middle of a step
        if (values.attackValues.shootDelayTimer > 0) return AnimationClipType.Attack;
        if (values.attackValues.moveDelayTimer > 0 || values.hold.skill != 0 || group.values.stunDuration > 0 || group.route.isFlying)
            return AnimationClipType.Idle;
        if (storms && unit.pace.distanceToPoint < StormDistance) return AnimationClipType.Attack;
        return values.lastOnFireTimer > 0 || (values.zone & ZoneType.UseCrawlAnimation) != 0 ? AnimationClipType.Crawl : AnimationClipType.Move;
    }
}

/// <summary>What carries units through the air. It beats twice a second, and each unit has a beat of its own.</summary>
internal sealed class FlyingLook(Pictures pictures, UnitInfoFlying flying)
{
    private const float Beats = 2.2f;

    /// <summary>The difference in depth that lets a thing lie before or behind a unit, but not yet another one.</summary>
    private const float Step = 0.01f;

    private readonly Picture[] up = Array.ConvertAll(flying.texturesFly1, id => pictures.Get(id));
    private readonly Picture[] down = Array.ConvertAll(flying.texturesFly2, id => pictures.Get(id));

    public readonly Picture? shadow = flying.texturesFlyShadow is [var id, ..] ? pictures.Get(id) : null;

    /// <param name="body">The unit itself.</param>
    /// <param name="time">The time in seconds.</param>
    /// <param name="number">Any number of the unit's own.</param>
    public Quad Carry(in Quad body, int orientation, float time, int number)
    {
        var beat = (time * Beats + number * 0.37f) % 1;
        var view = UnitClip.GetView(orientation);
        var pictures = beat < 0.5f ? up : down;
        return body with
        {
            picture = pictures[int.Min(view, pictures.Length - 1)],
            owner = body.owner,
            depth = body.depth + (view == 0 ? -Step : Step), // on the back
        };
    }
}
