using System.Runtime.InteropServices;
using KX;
using Stage.Scene;
using VL2.Database.Skills;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// The looks that are to be seen at the moment. Whoever wants one asks for it anew in each frame. As soon as nobody does, it ends in its own way, so
/// a match that is taken back needs no care.
/// </summary>
/// <param name="above">The layer of what flies.</param>
/// <param name="isSeenInFog">Whether the fog hides nothing of this, since the player only imagines it.</param>
internal sealed class ShownEffects(GameplayComponent root, Node above, bool isSeenInFog = false)
{
    /// <summary>Seconds that are drawn at once at most: what began longer ago, while nobody saw it, isn't made up for.</summary>
    private const float LongestFrame = 0.5f;

    /// <summary>The height of the smallest villages, and of the looks over their roofs.</summary>
    private const float HutHeight = 158, LookHeight = 250, LookWidth = 200;

    private readonly EffectPainter painter = new(root, above);
    private readonly Dictionary<Key, Look> looks = [];
    private readonly List<Key> over = [];

    /// <summary>The time of the match in seconds. It rests and goes back together with the match.</summary>
    private float now => root.battle.clock.shownTime;

    /// <param name="effect">The number of the effect that is seen; 0 for what belongs to its unit alone, and below 0 for things on the map.</param>
    /// <param name="point">The building at which the look is seen, if any.</param>
    /// <param name="part">The number of the part, if the effect is seen at several places.</param>
    public readonly record struct Key(int effect, SkillVisualEffect look, int point = -1, UnitId unit = default, int part = 0);

    private struct Look
    {
        public float start;
        public float? end;
        public float shownUntil;
        public Vector2 place;
        public float range;
        public Color color;
        public bool isLeftward;
        public bool isWanted;
    }

    /// <param name="range">0 for what always has the same size.</param>
    /// <param name="color">The colour of the owner, for looks that take it on.</param>
    /// <param name="start">When the look has begun; now, unless it is known.</param>
    public void Show(in Key key, Vector2 place, float range, Color color, float? start = null)
    {
        ref var look = ref CollectionsMarshal.GetValueRefOrAddDefault(looks, key, out var isKnown);
        if (!isKnown) (look.start, look.shownUntil) = (start ?? now, -1);
        else if (place.x != look.place.x) look.isLeftward = place.x < look.place.x;
        look.place = place;
        look.range = range;
        look.color = color;
        look.isWanted = true;
        look.end = null;
    }

    /// <summary>Seconds since the look began; 0 if nobody has asked for it yet.</summary>
    public float GetAge(in Key key) => looks.TryGetValue(key, out var look) ? now - look.start : 0;

    public void Paint()
    {
        painter.Clear();
        foreach (var key in looks.Keys) Paint(key, ref CollectionsMarshal.GetValueRefOrNullRef(looks, key));
        foreach (var key in over) looks.Remove(key);
        over.Clear();
    }

    private void Paint(in Key key, ref Look look)
    {
        if (!look.isWanted) look.end ??= now;
        look.isWanted = false;
        var (effect, time) = (key.look, now - look.start);
        var moment = new EffectMoment
        {
            place = look.place,
            size = effect.GetScale(look.range),
            owner = look.color,
            time = time,
            previousTime = float.Max(look.shownUntil, time - LongestFrame),
            end = (look.end ?? float.PositiveInfinity) - look.start,
            isLeftward = look.isLeftward,
            rise = key.point >= 0 && effect.hangsOverRoof ? FindRise(root.points[key.point], look.place) : 0,
        };
        if (time < 0 || moment.IsOver(effect)) over.Add(key);
        else if (isSeenInFog || root.perception.IsVisible(look.place)) painter.Paint(effect, moment);
        look.shownUntil = float.Max(look.shownUntil, time);
    }

    /// <summary>
    /// How much higher than over a hut looks lie over the roof of this building. They stay below the boards at the upper edge of the screen, and in
    /// front of the building behind they stay where they are over huts.
    /// </summary>
    private float FindRise(Point point, Vector2 place)
    {
        var (rise, zoom) = (point.visual.view.top - HutHeight, root.camera.zoom);
        if (rise <= 0) return 0;
        var foot = root.camera.WorldToScreen(place);
        var ceiling = new RoofRoom(root, point).FindCeiling(foot, new Vector2(LookWidth, LookHeight + rise) * zoom);
        return float.Clamp((foot.y - ceiling) / zoom - LookHeight, 0, rise);
    }
}
