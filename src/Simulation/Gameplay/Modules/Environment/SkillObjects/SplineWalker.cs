namespace VL2.Gameplay.Modules.Environment;

/// <summary>Something that runs along a lane from building to building, such as a wave.</summary>
public struct SplineWalker : ISkillObject
{
    public SkillObject common;
    public int route;

    /// <summary>Whether it runs from the beginning of the route to its end.</summary>
    public bool direction;
    public byte lane;

    /// <summary>How far it has come, measured along the first lane.</summary>
    public float currentDistance;

    /// <summary>Seconds until its effect looks at it again.</summary>
    public float testTimer;

    /// <summary>Counts units for effects that act only on a part of those whom they meet.</summary>
    public float affectedUnitsAccumulator;

    /// <summary>Chance for this thing alone, so that others don't depend on how many there are.</summary>
    public RandomGenerator random;

    bool ISkillObject.AdvanceTick(Battle battle, float deltaTime)
    {
        var handler = common.GetHandler<ISplineWalkerHandler>(battle);
        var spline = battle.routes.GetByIndex(route)!.spline;
        currentDistance = SkillObject.GoOn(currentDistance, handler.velocity, deltaTime, spline.length);
        common.MoveTo(spline.GetPosition(lane, currentDistance, direction));
        testTimer -= deltaTime;
        if (testTimer <= 0)
        {
            testTimer += handler.testPeriod;
            handler.HandleWalker(battle, ref this);
        }
        if (currentDistance < spline.length) return false;
        handler.OnWalkerFinished(battle, this);
        return true;
    }
}

/// <summary>An effect that sends something along a lane.</summary>
public interface ISplineWalkerHandler
{
    /// <summary>How fast it goes, in units of the map a second.</summary>
    float velocity { get; }

    /// <summary>Seconds from one look at the walker to the next.</summary>
    float testPeriod => 1;

    void HandleWalker(Battle battle, ref SplineWalker walker) { }

    /// <summary>The walker has come to the end of its way.</summary>
    void OnWalkerFinished(Battle battle, in SplineWalker walker) { }
}
