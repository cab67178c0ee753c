using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// The worm's body. All parts follow the path of the head, so their positions are calculated from the distance that the head has crawled.
/// </summary>
public sealed class WormBody(Worm worm)
{
    /// <summary>How far before the end of the path the worm's head must be underground again.</summary>
    private const float Reserve = 40;

    /// <summary>The maximum number of attempts to find a good position to emerge.</summary>
    private const int MaxAttempts = 30;

    /// <summary>The maximum number of positions reported to <see cref="DangerForecast"/>.</summary>
    private const int MaxPredicted = 100;

    private static readonly Vector2 edgeOfSight = new(170, 210);

    /// <summary>The distance of each part behind the head.</summary>
    private readonly float[] distances = [.. worm.info.tailData.Select((_, i) => worm.info.tailData[..(i + 1)].Sum(part => part.shift))];

    private ref Values values => ref worm.values.body;

    private WormInfo info => worm.info;

    private SkillsSpline way => worm.ways[values.way];

    public int partsCount => distances.Length;

    public float length => distances[^1];

    /// <summary>Where the worm emerges.</summary>
    public Vector2 start => GetPlace(0);

    public Vector2 head => GetPlace(values.crawled);

    /// <summary>The direction in which the head moves, as a unit vector.</summary>
    public Vector2 direction => (GetPlace(values.crawled + 5) - GetPlace(values.crawled - 5)).normalized;

    public bool isHeadUnderground => values.crawled >= values.dugInAt;

    /// <summary>The distance from the position where the worm emerges to the end of its path; infinite on a loop.</summary>
    public float longestWay
    {
        get
        {
            if (way.isLoop) return float.PositiveInfinity;
            return values.isForward ? way.length - values.start : values.start;
        }
    }

    internal bool isAtEnd => values.crawled + info.appearDistance + Reserve >= longestWay;

    /// <summary>The position of the head after it has crawled this distance.</summary>
    public Vector2 GetPlace(float crawled) => way.GetPosition(values.start + (values.isForward ? crawled : -crawled));

    /// <summary>The position of a part, and how far it is out of the ground, from 0 to 1. At 0 the position isn't set.</summary>
    /// <param name="tickProgress">The progress from the position in the previous tick to the position in the current tick, from 0 to 1.</param>
    public (Vector2 place, float height) GetPart(int part, float tickProgress = 1)
    {
        var crawled = Arithmetic.Lerp(values.previousCrawled, values.crawled, tickProgress) - distances[part];
        var height = values.isOut ? Arithmetic.Clamp01(float.Min(crawled, values.dugInAt - crawled) / info.appearDistance) : 0;
        return (height > 0 ? GetPlace(crawled) : default, height);
    }

    /// <summary>Adds evenly spaced positions along the body, after the worm has crawled this much further.</summary>
    internal void PredictPlaces(float distance, float range, List<(Vector2 place, float range)> places)
    {
        var step = float.Max(2 * range, 1 + length / MaxPredicted); // otherwise an extremely thin worm would need too many positions
        for (var behind = 0f; behind <= length; behind += step)
            if (values.crawled + distance - behind is >= 0 and var crawled && crawled < float.Min(values.dugInAt, longestWay))
                places.Add((GetPlace(crawled), range));
    }

    /// <summary>
    /// Chooses a random position where the worm will emerge, if possible one that players can see, and the direction in which it will crawl.
    /// </summary>
    internal void ChooseWay()
    {
        var random = worm.battle.random;
        for (var i = 0; i < MaxAttempts && (i == 0 || !IsInSight(start)); i++)
        {
            values = new() { way = random.GetInt(0, worm.ways.Length), dugInAt = float.PositiveInfinity };
            values.start = random.GetFloat(0, way.length);
        }
        values.isForward = way.isLoop ? random.GetBool() : values.start < way.length / 2;
    }

    /// <summary>Whether a position is far enough from the edges of the screen, which the HUD covers.</summary>
    private bool IsInSight(Vector2 place)
    {
        var (middle, size) = (-worm.battle.multiscreen.offset, MultiscreenModule.halfScreenSize - edgeOfSight);
        return MathF.Abs(place.x - middle.x) < size.x && MathF.Abs(place.y - middle.y) < size.y;
    }

    internal void ComeOut() => values.isOut = true;

    internal void GoUnder() => values.dugInAt = values.crawled + info.appearDistance;

    internal void Advance(float distance)
    {
        ref var values = ref this.values;
        values.previousCrawled = values.crawled;
        values.crawled += distance;
        Crush();
        if (values.crawled - length >= values.dugInAt) values.isOut = false;
    }

    /// <summary>Eats the units directly in front of the head.</summary>
    /// <returns>Whether it has eaten any units, and whether it sees more of them further ahead.</returns>
    internal (bool hasEaten, bool seesSomebody) Eat()
    {
        var (head, way) = (this.head, direction);
        var (hasEaten, seesSomebody) = (false, false);
        foreach (var group in worm.battle.units.groups)
        {
            if (!IsPrey(group)) continue;
            foreach (var unit in group.units)
            {
                var offset = unit.position - head;
                var along = Vector2.Dot(way, offset);
                var across = MathF.Abs(way.y * offset.x - way.x * offset.y);
                if (unit.values.isDead || along < info.killZoneBegin || along > info.visionDistance || across > info.killZoneWidth / 2) continue;
                if (along > info.killZoneEnd) seesSomebody = true;
                else hasEaten |= Swallow(unit);
            }
        }
        return (hasEaten, seesSomebody);
    }

    /// <returns>False if a skill protects the unit.</returns>
    private bool Swallow(Unit unit)
    {
        if (!Kill(unit)) return false;
        unit.values.invisibleTimer = 0; // removes the body, which the worm has swallowed
        worm.values.eatTick = (int)worm.battle.tick;
        return true;
    }

    /// <summary>Kills the units under the worm's body, even those of its own army.</summary>
    private void Crush()
    {
        Span<(Vector2 place, float width)> parts = stackalloc (Vector2, float)[distances.Length];
        var flatness = worm.battle.parameters.world.aspectRatio;
        var count = 0;
        for (var i = 0; i < distances.Length; i++)
            if (GetPart(i) is { height: > 0.5f } part) parts[count++] = (part.place, info.traceWidth / 2 * info.tailData[i].scale);
        if (count == 0) return;
        foreach (var group in worm.battle.units.groups)
        {
            if (!IsOnGround(group)) continue;
            foreach (var unit in group.units)
                foreach (var (place, width) in parts[..count])
                    if (!unit.values.isDead && Geometry.IsInEllipse(unit.position, place, width, width * flatness)) Kill(unit);
        }
    }

    private static bool Kill(Unit unit) => !unit.hold.isOutOfReach && unit.Kill(PlayerStatistic.Key.UnitsKilledByBoss, unit.position);

    /// <summary>Whether the worm eats the units of this group. It spares armies that didn't come from a building, such as its own.</summary>
    private static bool IsPrey(UnitGroup group) => IsOnGround(group) && !group.HasFlag(UnitGroup.GroupFlags.IsMinion);

    private static bool IsOnGround(UnitGroup group) => group is { isFake: false, route.isFlying: false };

    public struct Values
    {
        /// <summary>The index of the current path, and the distance from the start of the path to the position where the worm emerges.</summary>
        public int way;
        public float start;

        /// <summary>Whether the worm crawls from the start of the path to its end.</summary>
        public bool isForward;

        /// <summary>Whether any part is above the ground or about to be.</summary>
        public bool isOut;

        /// <summary>The distance that the head has crawled since it emerged, now and one tick earlier. Crawling underground counts as well.</summary>
        public float crawled;
        public float previousCrawled;

        /// <summary>The crawled distance at which the head will be underground again; infinite until the worm starts to dig itself in.</summary>
        public float dugInAt;
    }
}
