using Stage.Drawing;
using VL2.Database;

namespace VL2.Gameplay.Scene.Units;

/// <summary>How the units of one player look.</summary>
/// <param name="size">Of their pictures, in units of the map.</param>
internal sealed class UnitLook(Pictures pictures, UnitInfo unit, float size)
{
    /// <summary>Where the feet of a unit stand on its picture, from the middle down.</summary>
    private const float Feet = 0.4f;

    /// <summary>How far the step of one unit can be before that of another, as a part of the round.</summary>
    private const float Unevenness = 0.2f;

    /// <summary>Better forges make better weapons. One sees them from afar.</summary>
    private static readonly string?[] weapons = [null, "#7fe0ff", "#ffd23a", "#ff7a3a", "#d67bff"];

    private readonly UnitClip march = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Move);
    private readonly UnitClip crawl = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Crawl);
    private readonly UnitClip attack = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Attack);
    private readonly UnitClip idle = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Idle);
    private readonly UnitClip fall = new(pictures, unit, UnitInfoAnimated.AnimationClipType.Death);

    /// <param name="offset">By so many pictures it is ahead of the others.</param>
    /// <param name="isDucked">It creeps.</param>
    public Quad March(int orientation, float moment, int offset, int weapon, bool isDucked = false)
        => Show(isDucked ? crawl : march, orientation, moment + Unevenness * offset / unit.moveFramesCount, weapon);

    /// <summary>Where it stands it breathes, or it fights. Nobody does so in step.</summary>
    /// <param name="time">In seconds.</param>
    /// <param name="number">Any number of the unit's own.</param>
    public Quad Stand(int orientation, float time, int number, int weapon, bool isFighting)
    {
        var clip = isFighting ? attack : idle;
        return Show(clip, orientation, time * clip.speed + number % 8 / 8f, weapon);
    }

    /// <summary>Some fall on their backs, some forwards, and some turn over in the air.</summary>
    /// <param name="time">Since its death, in seconds.</param>
    /// <param name="toRight">Where the blow has thrown it.</param>
    /// <param name="way">Any number. Each third falls in the same way.</param>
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
