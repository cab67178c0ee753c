using KX.Content;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Sounds;

/// <summary>Lets armies be heard on their way, and a horn when a large one comes to one's own building.</summary>
internal sealed class Marches(GameplayComponent root) : Node
{
    private const float LookTime = 0.35f;

    /// <summary>Seconds from one step to the next. Each army has a pace of its own, or all would march as one.</summary>
    private const float QuickestPace = 0.32f, SlowestPace = 0.42f;

    private const int SmallestArmy = 5, LargestArmy = 60, MostArmies = 3;

    /// <summary>So many enemies on their way to one building are worth a warning, but not more often than each ten seconds.</summary>
    private const int LargeThreat = 15;
    private const float TimeBetweenWarnings = 10;

    private static readonly SoundId steps = "march/steps", threat = "march/threat";

    private readonly List<UnitGroup> armies = [];

    /// <summary>The largest, which are heard.</summary>
    private UnitGroup[] heard = [];

    /// <summary>Those of which the player has been warned.</summary>
    private readonly HashSet<PointInfo> threatened = [];
    private float untilLook;
    private float time;
    private float sinceWarning = TimeBetweenWarnings;

    private Battle battle => root.battle;

    protected override void Update(float elapsed)
    {
        sinceWarning += elapsed;
        if (battle.status != Battle.Status.Started) return;
        if ((untilLook -= elapsed) <= 0) Look();
        var before = time;
        time += elapsed;
        foreach (var army in heard)
            if (CountSteps(army, time) > CountSteps(army, before)) Step(army);
    }

    private void Look()
    {
        untilLook = LookTime;
        FindArmies();
        Warn();
        armies.Sort((a, b) => b.countWithoutDead.CompareTo(a.countWithoutDead));
        heard = [.. armies.Where(army => army.countWithoutDead >= SmallestArmy && !army.route.isFlying).Take(MostArmies)];
    }

    /// <summary>Paces are spread evenly over those who set out one after the other.</summary>
    private static int CountSteps(UnitGroup army, float time)
        => (int)(time / float.Lerp(QuickestPace, SlowestPace, army.values.uniqueId * 0.618f % 1));

    private void FindArmies()
    {
        armies.Clear();
        foreach (var group in battle.units.groups)
            if (root.perception.IsVisible(group)) armies.Add(group);
    }

    /// <summary>From its first soldier who is still on the way; the larger it is, the nearer it seems.</summary>
    private static void Step(UnitGroup army)
    {
        foreach (var unit in army.units)
        {
            if (unit.values.isDead) continue;
            var size = float.Clamp((army.countWithoutDead - SmallestArmy) / (float)(LargestArmy - SmallestArmy), 0, 1);
            AudioManager.Play(steps, unit.position, distance: 0.6f * (1 - size));
            return;
        }
    }

    private void Warn()
    {
        var now = armies.Where(army => root.IsOwn(army.toPoint.owner) && !battle.players.InAlliance(army.owner, army.toPoint.owner))
            .GroupBy(army => army.toPoint).Where(all => all.Sum(army => army.countWithoutDead) >= LargeThreat).Select(all => all.Key).ToArray();
        threatened.IntersectWith(now);
        if (sinceWarning < TimeBetweenWarnings || now.FirstOrDefault(point => !threatened.Contains(point)) is not { } goal) return;
        AudioManager.Play(threat, goal.owner, goal.position);
        threatened.Add(goal);
        sinceWarning = 0;
    }
}
