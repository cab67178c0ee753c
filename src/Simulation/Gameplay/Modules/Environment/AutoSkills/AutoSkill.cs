using KX;
using VL2.Database.EnergySkills;
using VL2.Database.Map;
using static VL2.Database.Map.AutoSkills;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>One skill that the map casts by itself, and the ways along which it then wanders.</summary>
public sealed class AutoSkill
{
    private readonly MultiSplineSkill? journey;

    /// <summary>The ways that lead from leg to leg, as far as anything has gone there.</summary>
    private readonly SkillsSpline?[,] joints;

    /// <param name="index">The place of the skill among all of the map.</param>
    /// <param name="skill">What is cast. Without it nothing happens, since the map has no skill of this kind.</param>
    internal AutoSkill(int index, SkillSpline way, SkillData? skill)
    {
        this.index = index;
        this.skill = skill;
        type = way.skillType;
        info = way;
        legs = [CreateLeg(way, startPoint: 0)];
        joints = new SkillsSpline?[0, 0];
    }

    /// <inheritdoc cref="AutoSkill(int, SkillSpline, SkillData?)"/>
    internal AutoSkill(int index, MultiSplineSkill journey, AutoSkills all, SkillData? skill)
    {
        this.index = index;
        this.skill = skill;
        this.journey = journey;
        type = journey.skillType;
        legs = [.. journey.order.Select(leg => CreateLeg(all.skillSplines[leg.splineIndex], leg.startPointIndex))];
        info = legs[0].info;
        joints = new SkillsSpline?[legs.Count, legs.Count];
    }

    public int index { get; }

    public SkillSpline.SkillType type { get; }

    public SkillData? skill { get; }

    /// <summary>What the map says of the way; of the first way, if there are several.</summary>
    public SkillSpline info { get; }

    /// <summary>The ways of the skill. Mostly there is only one.</summary>
    public IReadOnlyList<Leg> legs { get; }

    /// <summary>Whether the skill is cast from the beginning of the match on.</summary>
    public bool isEnabled => journey != null || info.isEnabled;

    /// <summary>Seconds from one cast to the next; 0 when it is cast only once.</summary>
    public float period => journey == null ? float.Max(info.emitPeriod, 0) : 0;

    /// <summary>Seconds until the first cast.</summary>
    public float firstPause => info.firstEmissionCooldown > 0 ? info.firstEmissionCooldown : period;

    /// <summary>How far the skill reaches around its place.</summary>
    public float range => skill?.items[0].filter?.startRange ?? 0;

    /// <summary>Whether the skill goes round its way for ever, since no other follows it. At a single place it stays as long as it lasts.</summary>
    private bool isEndless => (info.loop && period == 0) || legs[0].way.length == 0;

    internal int ChooseFirstLeg(IRandomModule random) => journey?.GetSplineIndex(-1, random) ?? 0;

    /// <summary>Lets something go on along its ways.</summary>
    /// <returns>False when it has come to the end.</returns>
    internal bool GoOn(ref WanderingSkill wanderer, float deltaTime, IRandomModule random)
    {
        wanderer.distance += legs[wanderer.leg].info.velocity * deltaTime;
        var way = GetWay(wanderer);
        if (wanderer.distance < way.length) return true;
        if (journey == null) return isEndless;
        wanderer.distance -= way.length;
        TakeNextWay(ref wanderer, journey, random);
        return true;
    }

    /// <summary>Leads from the end of a leg to the next one. Some journeys have a way between the two.</summary>
    private void TakeNextWay(ref WanderingSkill wanderer, MultiSplineSkill journey, IRandomModule random)
    {
        var isBetweenLegs = wanderer.cameFrom > 0;
        if (!isBetweenLegs)
        {
            wanderer.cameFrom = wanderer.leg + 1;
            wanderer.leg = journey.GetSplineIndex(wanderer.leg, random);
            if (journey.shouldBuildTransferSpline) return;
        }
        wanderer.cameFrom = 0;
        var leg = legs[wanderer.leg];
        wanderer.distance += leg.way.GetDistance(leg.startPoint);
    }

    public Vector2 GetPosition(in WanderingSkill wanderer) => GetWay(wanderer).GetPosition(wanderer.distance);

    /// <summary>Where a wandering part of the skill will be after so many seconds; none when it has left its way by then.</summary>
    internal Vector2? Foresee(in WanderingSkill wanderer, float time)
    {
        var (way, distance) = (GetWay(wanderer), wanderer.distance + legs[wanderer.leg].info.velocity * time);
        return distance < way.length || isEndless ? way.GetPosition(distance) : null;
    }

    private static Leg CreateLeg(SkillSpline info, int startPoint) => new(info, new(info.points, info.loop), startPoint);

    private SkillsSpline GetWay(in WanderingSkill wanderer)
    {
        var leg = legs[wanderer.leg];
        if (wanderer.cameFrom == 0) return leg.way;
        var from = wanderer.cameFrom - 1;
        return joints[from, wanderer.leg] ??= SkillsSpline.Join(legs[from].way, leg.way, leg.startPoint);
    }

    /// <param name="startPoint">The point of the way at which it is entered from another.</param>
    public readonly record struct Leg(SkillSpline info, SkillsSpline way, int startPoint);

    public struct Values
    {
        public bool isActive;

        /// <summary>Whether the skill was cast for the last time.</summary>
        public bool isDone;

        /// <summary>Seconds until the skill is cast again.</summary>
        public float timer;
    }
}

/// <summary>A part of a skill that is carried along the ways of the map.</summary>
public struct WanderingSkill
{
    /// <summary>The index of its <see cref="AutoSkill"/>.</summary>
    public int skill;

    // The slot and the number of the part.
    public int element;
    public int elementId;

    /// <summary>How far it has come along its way.</summary>
    public float distance;

    /// <summary>The leg of the journey on which it is, or to which it goes.</summary>
    public int leg;

    /// <summary>The leg from which it comes, counted from 1, while it is between two ways; else 0.</summary>
    public int cameFrom;
}
