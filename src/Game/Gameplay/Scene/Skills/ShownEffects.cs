using System.Runtime.InteropServices;
using KX;
using Stage.Scene;
using VL2.Database.Skills;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// Shows visual effects. Each effect has to be requested again in each frame. When the requests stop, the effect ends and fades out.
/// </summary>
/// <param name="above">The node for the parts of effects that are in the air.</param>
/// <param name="isSeenInFog">Whether the effects are also visible in the fog, as they are while a player aims.</param>
internal sealed class ShownEffects(GameplayComponent root, Node above, bool isSeenInFog = false)
{
    /// <summary>Particles and sounds of an effect that were due more than this many seconds ago are skipped.</summary>
    private const float MaxDelay = 0.5f;

    /// <summary>The height of a hut, which is the smallest building, the height to which effects over its roof reach, and their width.</summary>
    private const float HutHeight = 158, LookHeight = 250, LookWidth = 200;

    private readonly EffectPainter painter = new(root, above);
    private readonly Dictionary<Key, ShownEffect> looks = [];
    private readonly List<Key> over = [];

    /// <summary>The time of the match in seconds. It stops and jumps back together with the match.</summary>
    private float now => root.battle.clock.shownTime;

    /// <param name="effect">A number that distinguishes effects whose other values are equal.</param>
    /// <param name="point">The index of the building where the effect is shown, or -1.</param>
    /// <param name="part">A number that distinguishes several positions of the same effect, such as the parts of a wall.</param>
    public readonly record struct Key(int effect, SkillVisualEffect look, int point = -1, UnitId unit = default, int part = 0);

    private struct ShownEffect
    {
        public float start;
        public float? end;
        public float shownUntil;
        public Vector2 place;
        public float range;
        public Color color;
        public bool isLeftward;
        public bool isNeeded;
    }

    /// <param name="range">0 for effects of a fixed size.</param>
    /// <param name="color">The colour of tinted parts, usually that of the effect's owner.</param>
    /// <param name="start">When the effect began; null for now.</param>
    public void Show(in Key key, Vector2 position, float range, Color color, float? start = null)
    {
        ref var shownEffect = ref CollectionsMarshal.GetValueRefOrAddDefault(looks, key, out var isKnown);
        if (!isKnown) (shownEffect.start, shownEffect.shownUntil) = (start ?? now, -1);
        else if (position.x != shownEffect.place.x) shownEffect.isLeftward = position.x < shownEffect.place.x;
        shownEffect.place = position;
        shownEffect.range = range;
        shownEffect.color = color;
        shownEffect.isNeeded = true;
        shownEffect.end = null;
    }

    /// <summary>Seconds since the effect began; 0 if it isn't shown.</summary>
    public float GetAge(in Key key) => looks.TryGetValue(key, out var shownEffect) ? now - shownEffect.start : 0;

    public void Paint()
    {
        painter.Clear();
        foreach (var key in looks.Keys) Paint(key, ref CollectionsMarshal.GetValueRefOrNullRef(looks, key));
        foreach (var key in over) looks.Remove(key);
        over.Clear();
    }

    private void Paint(in Key key, ref ShownEffect shownEffect)
    {
        if (!shownEffect.isNeeded) shownEffect.end ??= now;
        shownEffect.isNeeded = false;
        var (effect, time) = (key.look, now - shownEffect.start);
        var moment = new EffectMoment
        {
            place = shownEffect.place,
            size = effect.GetScale(shownEffect.range),
            owner = shownEffect.color,
            time = time,
            previousTime = float.Max(shownEffect.shownUntil, time - MaxDelay),
            end = (shownEffect.end ?? float.PositiveInfinity) - shownEffect.start,
            isLeftward = shownEffect.isLeftward,
            rise = key.point >= 0 && effect.hangsOverRoof ? FindRise(root.points[key.point], shownEffect.place) : 0,
        };
        if (time < 0 || moment.IsOver(effect)) over.Add(key);
        else if (isSeenInFog || root.perception.IsVisible(shownEffect.place)) painter.Paint(effect, moment);
        shownEffect.shownUntil = float.Max(shownEffect.shownUntil, time);
    }

    /// <summary>
    /// How much higher effects are shown over this building than over a hut. They rise less if they would otherwise hide panels at the top of the
    /// screen or the number of another building.
    /// </summary>
    private float FindRise(Point point, Vector2 position)
    {
        var (rise, zoom) = (point.visual.view.top - HutHeight, root.camera.zoom);
        if (rise <= 0) return 0;
        var foot = root.camera.WorldToScreen(position);
        var ceiling = new RoofPlacement(root, point).FindCeiling(foot, new Vector2(LookWidth, LookHeight + rise) * zoom);
        return float.Clamp((foot.y - ceiling) / zoom - LookHeight, 0, rise);
    }
}
