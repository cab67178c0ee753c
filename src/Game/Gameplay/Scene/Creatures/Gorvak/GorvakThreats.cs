using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>
/// Marks the buildings that the giant aims at, as long as somebody can still do something about it. What goes out from himself is seen around him.
/// </summary>
internal sealed class GorvakThreats(GameplayComponent root, GorvakBoss gorvak) : Node
{
    /// <summary>Of a ring, before he throws and when it hits a building; and around his own platform.</summary>
    private const float Wide = 260, Narrow = 105, Platform = 290, Beyond = 480;

    private readonly Dictionary<PointInfo, (ThreatRing ring, ThreatSign sign)> marks = [];
    private ThreatRing? own;

    protected override void Update(float elapsed)
    {
        if (gorvak.spell is var (action, strength, flight)) Show(action, (strength + flight) / 2);
        foreach (var (point, (ring, sign)) in marks)
        {
            if (!ring.Step(elapsed) | !sign.Step(elapsed)) continue;
            marks.Remove(point);
            ring.Destroy();
            sign.Destroy();
        }
        if (own?.Step(elapsed) != true) return;
        own.Destroy();
        own = null;
    }

    /// <param name="progress">From 0 to 1, when it hits.</param>
    private void Show(GorvakAction action, float progress)
    {
        var targets = gorvak.values.script.targets;
        if (action is CastRingSkill)
            (own ??= root.layers.flat.Add(new ThreatRing(root, gorvak.config.position, action.glow, Platform * gorvak.config.size,
                Beyond * gorvak.config.size))).progress = progress;
        for (var i = 0; i < targets.count; i++)
        {
            var point = targets.Get(root.battle, i);
            if (point.index >= root.points.Count) continue; // outside the map
            if (!marks.TryGetValue(point, out var mark)) marks[point] = mark = Mark(point, action);
            mark.ring.progress = mark.sign.progress = progress;
        }
    }

    private (ThreatRing, ThreatSign) Mark(PointInfo point, GorvakAction action)
    {
        if (point.owner.isLocalNotBot) AudioManager.Play("creature/gorvak-aims");
        return (root.layers.flat.Add(new ThreatRing(root, point.position, action.glow, Wide, Narrow)),
            root.layers.signs.Add(new ThreatSign(root, point, action)));
    }
}
