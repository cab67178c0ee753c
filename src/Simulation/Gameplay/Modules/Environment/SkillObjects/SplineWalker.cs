namespace VL2.Gameplay.Modules.Environment;

/// <summary>An object that moves along a lane of a route, such as a wave.</summary>
public struct SplineWalker : ISkillObject
{
    public SkillObject common;
    public int route;

    /// <summary>Whether the object moves from the beginning of the route to its end.</summary>
    public bool direction;
    public byte lane;

    /// <summary>The distance covered, measured along the first lane.</summary>
    public float currentDistance;

    /// <summary>Seconds until the next call of <see cref="ISplineWalkerHandler.HandleWalker"/>.</summary>
    public float testTimer;

    /// <summary>
    /// Decides which units are affected if an effect applies only to a share of them. Each unit adds this share, and the unit with which the sum
    /// reaches 1 is affected.
    /// </summary>
    public float affectedUnitsAccumulator;

    public RandomGenerator random;

    bool ISkillObject.AdvanceTick(Battle battle, float deltaTime)
    {
        var handler = common.GetHandler<ISplineWalkerHandler>(battle);
        var spline = battle.routes.GetByIndex(route)!.spline;
        currentDistance = SkillObject.Advance(currentDistance, handler.velocity, deltaTime, spline.length);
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
