using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay.Modules.Units;
using static VL2.Database.UnitInfoAnimated;
using ZoneType = VL2.Database.Map.ZoneType;

namespace VL2.Gameplay.Scene.Units;

/// <summary>The look of one kind of unit.</summary>
/// <param name="size">The height of the soldiers' pictures, in units of the map.</param>
internal sealed class UnitLook(Pictures pictures, UnitInfo unit, float size)
{
    /// <summary>The distance from the centre of the picture down to the feet, as a part of the picture's height.</summary>
    private const float Feet = 0.4f;

    /// <summary>The largest difference between the steps of two units, as a part of the animation.</summary>
    private const float Unevenness = 0.2f;

    /// <summary>The colours of weapons for each level of the forges.</summary>
    private static readonly string?[] weapons = [null, "#7fe0ff", "#ffd23a", "#ff7a3a", "#d67bff"];

    private readonly UnitClip march = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Move);
    private readonly UnitClip crawl = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Crawl);
    private readonly UnitClip attack = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Attack);
    private readonly UnitClip idle = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Idle);
    private readonly UnitClip fall = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Death);

    /// <summary>How the whole picture of the unit moves and tilts while the unit walks or changes its weapon.</summary>
    public UnitInfo.Animations movements => unit.animations!;

    /// <param name="offset">
    /// A number from 0 to <see cref="UnitInfo.moveFramesCount"/> that shifts the animation, so that units don't march in unison.
    /// </param>
    /// <param name="isDucked">Whether the unit is crawling.</param>
    public Quad GetMarchingFrame(int orientation, float moment, int offset, int weapon, bool isDucked = false)
        => Show(isDucked ? crawl : march, orientation, moment + Unevenness * offset / unit.moveFramesCount, weapon);

    /// <summary>
    /// The picture of a unit that stands still or fights. <paramref name="number"/> shifts the animation, so that units don't move in unison.
    /// </summary>
    /// <param name="time">The time in seconds.</param>
    /// <param name="number">Any number that belongs to the unit.</param>
    public Quad GetStandingFrame(int orientation, float time, int number, int weapon, bool isFighting)
    {
        var clip = isFighting ? attack : idle;
        return Show(clip, orientation, time * clip.speed + number % 8 / 8f, weapon);
    }

    /// <summary>The picture of a dead unit, which falls and then lies on the ground.</summary>
    /// <param name="time">Seconds since the unit's death.</param>
    /// <param name="toRight">Whether the blow has thrown the unit to the right.</param>
    /// <param name="way">Any number. It chooses one of three ways to fall.</param>
    public Quad GetFallingFrame(float time, bool toRight, int way)
    {
        var moment = float.Min(1, time * fall.speed);
        var body = Show(fall.Get(0, moment), toRight != (way % 3 == 1));
        return way % 3 == 2 ? body with { angle = (toRight ? 360 : -360) * (1 - moment) } : body;
    }

    /// <inheritdoc cref="UnitClip.Preload"/>
    public bool Preload() => march.Preload() || attack.Preload() || crawl.Preload() || fall.Preload() || idle.Preload();

    private Quad Show(UnitClip clip, int orientation, float moment, int weapon)
        => Show(clip.Get(orientation, moment % 1, weapons[int.Min(weapon, weapons.Length - 1)]), UnitClip.IsMirrored(orientation));

    private Quad Show(Picture picture, bool isMirrored)
    {
        var scale = size / picture.size.y;
        return new() { picture = picture, position = new(0, size * Feet), scale = new(isMirrored ? -scale : scale, scale) };
    }
}

/// <summary>
/// One animation of a kind of unit, from all sides. Its pictures are loaded gradually, so that the match doesn't stutter. Until a picture is loaded,
/// the last loaded one from the same side is shown.
/// </summary>
internal sealed class UnitClip(Pictures pictures, UnitInfo unit, UnitInfoAnimated.AnimationClipType type)
{
    /// <summary>The last frame in which a picture was loaded, for any units.</summary>
    private static int lastRead;

    private readonly UnitInfoAnimated.Animation animation = unit.animatedInfoSource!.GetAnimation(type);

    /// <summary>The name of the animation in the pictures.</summary>
    private readonly string movement = $"{type}".ToLowerInvariant();
    private readonly Dictionary<(int view, int frame, string? weapon), Picture> frames = [];
    private readonly Picture?[] last = new Picture?[3];
    private int preloadedFrames;

    /// <summary>The number of repetitions per second.</summary>
    public float speed => animation.speed;

    /// <summary>Whether a unit faces left, so that its picture is mirrored.</summary>
    public static bool IsMirrored(int orientation) => orientation > UnitInfoAnimated.DIRECTIONS_COUNT / 2;

    /// <summary>The side from which a unit is seen: from behind if it moves up, from the front if it moves down.</summary>
    /// <returns>The index of the view: each unit is painted from three sides.</returns>
    public static int GetView(int orientation)
    {
        var fromTop = IsMirrored(orientation) ? UnitInfoAnimated.DIRECTIONS_COUNT - orientation : orientation;
        return 1 + int.Sign(fromTop - 2);
    }

    /// <param name="moment">The position in the animation, from 0 to 1.</param>
    /// <param name="weapon">The colour of the weapon; null for the default one.</param>
    public Picture Get(int orientation, float moment, string? weapon = null)
    {
        var view = animation.textures.Length == 1 ? 0 : GetView(orientation);
        var frame = (int)(moment * animation.framesCount);
        if (frames.TryGetValue((view, frame, weapon), out var picture)) return picture;
        return last[view] is { } standIn && lastRead == Frame.Number ? standIn : Read(view, frame, weapon);
    }

    /// <summary>
    /// Loads the next picture in advance, unless one has already been loaded in this frame. Returns false if no picture is left to load in advance.
    /// </summary>
    public bool Preload()
    {
        if (lastRead == Frame.Number) return true;
        if (preloadedFrames == animation.textures.Length * animation.framesCount) return false;
        Read(preloadedFrames / animation.framesCount, preloadedFrames % animation.framesCount, weapon: null);
        preloadedFrames++;
        return true;
    }

    private Picture Read(int view, int frame, string? weapon)
    {
        lastRead = Frame.Number;
        var variant = new PictureVariant(moment: (float)frame / animation.framesCount, movement: movement, color: weapon);
        return last[view] = frames[(view, frame, weapon)] = pictures.Get(animation.textures[view], variant);
    }
}

/// <summary>Determines the animation of a living unit.</summary>
internal static class UnitAnimationChoice
{
    /// <summary>The distance from a building at which its attackers raise their weapons.</summary>
    private const float StormDistance = 110;

    public static AnimationClipType Find(Unit unit, UnitGroup group, bool storms)
    {
        ref var values = ref unit.values;
        if (values.freezeTimer > 0) return AnimationClipType.Move; // it freezes in the middle of a step
        if (values.attackValues.shootDelayTimer > 0) return AnimationClipType.Attack;
        if (values.attackValues.moveDelayTimer > 0 || values.hold.skill != 0 || group.values.stunDuration > 0 || group.route.isFlying)
            return AnimationClipType.Idle;
        if (storms && unit.pace.distanceToPoint < StormDistance) return AnimationClipType.Attack;
        return values.lastOnFireTimer > 0 || (values.zone & ZoneType.UseCrawlAnimation) != 0 ? AnimationClipType.Crawl : AnimationClipType.Move;
    }
}

/// <summary>The wings or the cloth that carry a flying unit. They flap about twice a second.</summary>
internal sealed class FlyingLook(Pictures pictures, UnitInfoFlying flying)
{
    private const float Beats = 2.2f;

    /// <summary>The difference in depth between a unit and its wings. It is so small that the order of the units stays the same.</summary>
    private const float Step = 0.01f;

    private readonly Picture[] up = Array.ConvertAll(flying.texturesFly1, id => pictures.Get(id));
    private readonly Picture[] down = Array.ConvertAll(flying.texturesFly2, id => pictures.Get(id));

    public readonly Picture? shadow = flying.texturesFlyShadow is [var id, ..] ? pictures.Get(id) : null;

    /// <param name="body">The drawn picture of the unit.</param>
    /// <param name="time">The time in seconds.</param>
    /// <param name="number">Any number that belongs to the unit.</param>
    public Quad GetCarrierFrame(in Quad body, int orientation, float time, int number)
    {
        var beat = (time * Beats + number * 0.37f) % 1;
        var view = UnitClip.GetView(orientation);
        var pictures = beat < 0.5f ? up : down;
        return body with
        {
            picture = pictures[int.Min(view, pictures.Length - 1)],
            owner = body.owner,
            depth = body.depth + (view == 0 ? -Step : Step), // behind the unit, unless the unit is seen from behind
        };
    }
}
