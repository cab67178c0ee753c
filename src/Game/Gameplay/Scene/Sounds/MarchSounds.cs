using KX;
using KX.Content;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Sounds;

/// <summary>Plays the steps of marching armies, and a horn when many enemies are on their way to one of the player's buildings.</summary>
internal sealed class MarchSounds(GameplayComponent root) : Node
{
    private const float LookTime = 0.35f;

    /// <summary>Seconds between two steps. Each army has its own pace, so that they don't march in unison.</summary>
    private const float QuickestPace = 0.32f, SlowestPace = 0.42f;

    private const int SmallestArmy = 5, LargestArmy = 60, MaxArmies = 3;

    /// <summary>
    /// The number of enemies on their way to one building that triggers a warning, and the minimum number of seconds between two warnings.
    /// </summary>
    private const int LargeThreat = 15;
    private const float TimeBetweenWarnings = 10;

    private static readonly SoundId steps = "march/steps", threat = "march/threat";

    /// <summary>The armies whose steps are heard: the largest visible ones.</summary>
    private readonly CircularSortedArray<MarchingGroup> heard = new(MaxArmies);

    /// <summary>The number of enemies on their way to each of the player's buildings, without invisible armies.</summary>
    private readonly Dictionary<PointInfo, int> threats = [];

    /// <summary>The buildings for which the player has been warned.</summary>
    private readonly HashSet<PointInfo> threatened = [];
    private float untilCheck;
    private float time;
    private float sinceWarning = TimeBetweenWarnings;

    private Battle battle => root.battle;

    protected override void Update(float elapsed)
    {
        sinceWarning += elapsed;
        if (battle.status != Battle.Status.Started) return;
        untilCheck -= elapsed;
        if (untilCheck <= 0) Look();
        var before = time;
        time += elapsed;
        foreach (var marchingGroup in heard.items)
            if (CountSteps(marchingGroup.group, time) > CountSteps(marchingGroup.group, before)) Step(marchingGroup.group);
    }

    private void Look()
    {
        untilCheck = LookTime;
        heard.Clear();
        threats.Clear();
        foreach (var group in battle.units.groups)
        {
            if (!root.perception.IsVisible(group)) continue;
            if (group.countWithoutDead >= SmallestArmy && !group.route.isFlying) heard.Add(new(group, group.countWithoutDead));
            if (root.IsOwn(group.toPoint.owner) && !battle.players.InAlliance(group.owner, group.toPoint.owner))
                threats[group.toPoint] = threats.GetValueOrDefault(group.toPoint) + group.countWithoutDead;
        }
        Warn();
    }

    /// <summary>The number of steps in this many seconds at the army's own pace.</summary>
    private static int CountSteps(UnitGroup group, float time)
        => (int)(time / float.Lerp(QuickestPace, SlowestPace, group.values.uniqueId * 0.618f % 1));

    /// <summary>Plays a step at the army's first living soldier. The larger the army, the closer it sounds.</summary>
    private static void Step(UnitGroup group)
    {
        foreach (var unit in group.units)
        {
            if (unit.values.isDead) continue;
            var size = float.Clamp((group.countWithoutDead - SmallestArmy) / (float)(LargestArmy - SmallestArmy), 0, 1);
            AudioManager.Play(steps, unit.position, distance: 0.6f * (1 - size));
            return;
        }
    }

    private void Warn()
    {
        threatened.RemoveWhere(point => threats.GetValueOrDefault(point) < LargeThreat);
        if (sinceWarning < TimeBetweenWarnings) return;
        foreach (var (goal, enemies) in threats)
        {
            if (enemies < LargeThreat || !threatened.Add(goal)) continue;
            AudioManager.Play(threat, goal.owner, goal.position);
            sinceWarning = 0;
            return;
        }
    }

    private readonly record struct MarchingGroup(UnitGroup group, int size) : IComparable<MarchingGroup>
    {
        public int CompareTo(MarchingGroup other) => size.CompareTo(other.size);
    }
}

/// <summary>Plays a sound when one of the player's armies begins to enter a building of its own side.</summary>
internal sealed class ArrivalSounds(GameplayComponent root) : Node
{
    private static readonly SoundId welcome = "march/welcome";

    /// <summary>The ids of the player's armies of which nobody has arrived yet, in this frame and in the last one.</summary>
    private HashSet<int> marching = [], before = [];

    protected override void Update(float elapsed)
    {
        (marching, before) = (before, marching);
        marching.Clear();
        foreach (var group in root.battle.units.groups)
        {
            if (!root.IsOwn(group.owner)) continue;
            if (group.HasFlag(UnitGroup.GroupFlags.FirstInside)) marching.Add(group.values.uniqueId);
            else if (before.Contains(group.values.uniqueId) && root.battle.players.InAlliance(group.owner, group.toPoint.owner))
                AudioManager.Play(welcome, group.owner, group.toPoint.position);
        }
    }
}
