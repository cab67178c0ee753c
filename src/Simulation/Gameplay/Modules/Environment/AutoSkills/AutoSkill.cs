using KX;
using VL2.Database.EnergySkills;
using VL2.Database.Map;
using static VL2.Database.Map.AutoSkills;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A skill that the map casts by itself, and the paths along which it moves.</summary>
public sealed class AutoSkill
{
    private readonly MultiSplineSkill? journey;

    /// <summary>The connecting paths, by the indexes of the two legs. They are created when first needed.</summary>
    private readonly SkillsSpline?[,] joints;

    /// <param name="index">The index among all automatic skills of the map.</param>
    /// <param name="skill">The skill to cast; null if there is none of this kind.</param>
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

    /// <summary>The map's settings for the path, or for the first path if there are several.</summary>
    public SkillSpline info { get; }

    /// <summary>The paths of the skill, usually only one.</summary>
    public IReadOnlyList<PathLeg> legs { get; }

    /// <summary>Whether the skill is active from the start of the match.</summary>
    public bool isEnabled => journey != null || info.isEnabled;

    /// <summary>Seconds between two casts; 0 if the skill is cast only once.</summary>
    public float period => journey == null ? float.Max(info.emitPeriod, 0) : 0;

    /// <summary>Seconds until the first cast.</summary>
    public float firstPause => info.firstEmissionCooldown > 0 ? info.firstEmissionCooldown : period;

    /// <summary>The radius of the skill.</summary>
    public float range => skill?.items[0].filter?.startRange ?? 0;

    /// <summary>Whether the skill never reaches the end of its path.</summary>
    private bool isEndless => (info.loop && period == 0) || legs[0].way.length == 0;

    internal int ChooseFirstLeg(IRandomModule random) => journey?.GetSplineIndex(-1, random) ?? 0;

    /// <summary>Moves a part of the skill along its path.</summary>
    /// <returns>False when it has reached the end.</returns>
    internal bool Advance(ref WanderingSkill wanderer, float deltaTime, IRandomModule random)
    {
        wanderer.distance += legs[wanderer.leg].info.velocity * deltaTime;
        var spline = GetWay(wanderer);
        if (wanderer.distance < spline.length) return true;
        if (journey == null) return isEndless;
        wanderer.distance -= spline.length;
        TakeNextWay(ref wanderer, journey, random);
        return true;
    }

    /// <summary>Starts the next leg, or the path that leads to it.</summary>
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

    /// <summary>The position of a moving part after this many seconds; null if it will have left its current path.</summary>
    internal Vector2? PredictPlace(in WanderingSkill wanderer, float time)
    {
        var (spline, distance) = (GetWay(wanderer), wanderer.distance + legs[wanderer.leg].info.velocity * time);
        return distance < spline.length || isEndless ? spline.GetPosition(distance) : null;
    }

    private static PathLeg CreateLeg(SkillSpline info, int startPoint) => new(info, new(info.points, info.loop), startPoint);

    private SkillsSpline GetWay(in WanderingSkill wanderer)
    {
        var leg = legs[wanderer.leg];
        if (wanderer.cameFrom == 0) return leg.way;
        var from = wanderer.cameFrom - 1;
        return joints[from, wanderer.leg] ??= SkillsSpline.Join(legs[from].way, leg.way, leg.startPoint);
    }

    /// <param name="startPoint">The index of the point where the path is entered from another one.</param>
    public readonly record struct PathLeg(SkillSpline info, SkillsSpline way, int startPoint);

    public struct Values
    {
        public bool isActive;

        /// <summary>Whether the skill has been cast for the last time.</summary>
        public bool isDone;

        /// <summary>Seconds until the next cast.</summary>
        public float timer;
    }
}

/// <summary>A part of a skill that moves along the paths of the map.</summary>
public struct WanderingSkill
{
    /// <summary>The index of its <see cref="AutoSkill"/>.</summary>
    public int skill;

    // The slot and the id of the skill element that moves.
    public int element;
    public int elementId;

    /// <summary>The distance from the start of the current path.</summary>
    public float distance;

    /// <summary>The index of the current leg of the journey, or of the next leg while the skill moves between two.</summary>
    public int leg;

    /// <summary>While the skill moves between two legs, the number of the previous leg, counted from 1; otherwise 0.</summary>
    public int cameFrom;
}
