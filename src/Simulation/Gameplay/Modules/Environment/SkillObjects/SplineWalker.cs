namespace VL2.Gameplay.Modules.Environment;

/// <summary>An object that moves along a lane from building to building, such as a wave.</summary>
public struct SplineWalker : ISkillObject
{
    public SkillObject common;
    public int route;

    /// <summary>Whether the object moves from the beginning of the route to its end.</summary>
    public bool direction;
    public byte lane;

    /// <summary>The distance covered, measured along the first lane.</summary>
    public float currentDistance;

    /// <summary>Seconds until its effect is applied again.</summary>
    public float testTimer;

    /// <summary>
    /// Grows with each unit that the object meets. Effects that apply only to a share of the units affect a unit whenever this value reaches 1.
    /// </summary>
    public float affectedUnitsAccumulator;

    /// <summary>The object's own random generator, so that the random numbers of the match don't depend on the number of objects.</summary>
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

/// <summary>An effect that sends objects along a lane.</summary>
public interface ISplineWalkerHandler
{
    /// <summary>The speed in map units per second.</summary>
    float velocity { get; }

    /// <summary>Seconds between two calls of <see cref="HandleWalker"/>.</summary>
    float testPeriod => 1;

    void HandleWalker(Battle battle, ref SplineWalker walker) { }

    /// <summary>Called when the object has reached the end of its route.</summary>
    void OnWalkerFinished(Battle battle, in SplineWalker walker) { }
}
