using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// The worm from its head to its tail. All parts go the same way one behind the other, so it only remembers how far the head has come. Each
/// comes out of the ground where the head came out, and goes back into it where the head went in.
/// </summary>
public sealed class WormBody(Worm worm)
{
    /// <summary>How far before the end of its way the worm begins to dig.</summary>
    private const float Reserve = 40;

    /// <summary>How often it looks for a good place to come out.</summary>
    private const int MostAttempts = 30;

    /// <summary>In how many places at most armies foresee it.</summary>
    private const int MostForeseen = 100;

    private static readonly Vector2 edgeOfSight = new(170, 210);

    /// <summary>How far each part is behind the head.</summary>
    private readonly float[] distances = [.. worm.info.tailData.Select((_, i) => worm.info.tailData[..(i + 1)].Sum(part => part.shift))];

    private ref Values values => ref worm.values.body;

    private WormInfo info => worm.info;

    private SkillsSpline way => worm.ways[values.way];

    public int partsCount => distances.Length;

    public float length => distances[^1];

    /// <summary>Where the worm comes out.</summary>
    public Vector2 start => GetPlace(0);

    public Vector2 head => GetPlace(values.crawled);

    /// <summary>Where the head goes, as a way of the length 1.</summary>
    public Vector2 direction => (GetPlace(values.crawled + 5) - GetPlace(values.crawled - 5)).normalized;

    public bool isHeadUnderground => values.crawled >= values.dugInAt;

    /// <summary>How far it can crawl from where it comes out.</summary>
    public float longestWay
    {
        get
        {
            if (way.isLoop) return float.PositiveInfinity;
            return values.isForward ? way.length - values.start : values.start;
        }
    }

    internal bool isAtEnd => values.crawled + info.appearDistance + Reserve >= longestWay;

    /// <summary>The place on its way that lies so far from where it has come out or will do so.</summary>
    public Vector2 GetPlace(float crawled) => way.GetPosition(values.start + (values.isForward ? crawled : -crawled));

    /// <summary>Where a part is, and how far out of the ground: 0 is not at all, 1 wholly.</summary>
    /// <param name="tickProgress">How far a frame is between the last tick and this one, from 0 to 1.</param>
    public (Vector2 place, float height) GetPart(int part, float tickProgress = 1)
    {
        var crawled = Arithmetic.Lerp(values.previousCrawled, values.crawled, tickProgress) - distances[part];
        var height = values.isOut ? Arithmetic.Clamp01(float.Min(crawled, values.dugInAt - crawled) / info.appearDistance) : 0;
        return (height > 0 ? GetPlace(crawled) : default, height);
    }

    /// <summary>Adds where its parts will be when it has crawled so much further.</summary>
    internal void Foresee(float distance, float range, List<(Vector2 place, float range)> places)
    {
        var step = float.Max(2 * range, 1 + length / MostForeseen); // a map can have a worm as thin as a hair
        for (var behind = 0f; behind <= length; behind += step)
            if (values.crawled + distance - behind is >= 0 and var crawled && crawled < float.Min(values.dugInAt, longestWay))
                places.Add((GetPlace(crawled), range));
    }

    /// <summary>Chooses any place of any way at which people see the worm coming. From there it goes to where there is more room.</summary>
    internal void ChooseWay()
    {
        var random = worm.battle.random;
        for (var i = 0; i < MostAttempts && (i == 0 || !IsInSight(start)); i++)
        {
            values = new() { way = random.GetInt(0, worm.ways.Length), dugInAt = float.PositiveInfinity };
            values.start = random.GetFloat(0, way.length);
        }
        values.isForward = way.isLoop ? random.GetBool() : values.start < way.length / 2;
    }

    /// <summary>Whether a place lies well within the screen, whose edges lie below boards and buttons.</summary>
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

    /// <summary>Swallows those right before its head.</summary>
    /// <returns>Whether it has eaten somebody, and whether it sees others behind them.</returns>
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

    /// <returns>False when a skill keeps the unit from it.</returns>
    private bool Swallow(Unit unit)
    {
        if (!Kill(unit)) return false;
        unit.values.invisibleTimer = 0; // nothing of it is left
        worm.values.eatTick = (int)worm.battle.tick;
        return true;
    }

    /// <summary>Kills all who are below the worm, even those whom it has brought.</summary>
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

    /// <summary>Whether the worm eats units of this group. It doesn't swallow its own armies.</summary>
    private static bool IsPrey(UnitGroup group) => IsOnGround(group) && !group.HasFlag(UnitGroup.GroupFlags.IsMinion);

    private static bool IsOnGround(UnitGroup group) => group is { isFake: false, route.isFlying: false };

    public struct Values
    {
        /// <summary>The index of the way on which it is, and where it has come out there.</summary>
        public int way;
        public float start;

        /// <summary>Whether it goes from the beginning of the way to its end.</summary>
        public bool isForward;

        /// <summary>Whether some of it is above the ground, or on its way there.</summary>
        public bool isOut;

        /// <summary>How far its head has come from where it came out, also underground, and how far it had come a tick ago.</summary>
        public float crawled;
        public float previousCrawled;

        /// <summary>How far the head had come when it went into the ground again; endless before.</summary>
        public float dugInAt;
    }
}
