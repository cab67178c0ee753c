namespace VL2.Gameplay.Modules.Environment;

/// <summary>An object that stays in one place for a limited time, such as a mine.</summary>
public struct StandingObject : ISkillObject
{
    public SkillObject common;

    /// <summary>Seconds until the next check for units nearby.</summary>
    public float collisionCheckCooldown;

    /// <summary>Seconds until the object expires.</summary>
    public float selfDestructionTimeout;

    bool ISkillObject.AdvanceTick(Battle battle, float deltaTime)
    {
        var handler = common.GetHandler<IStandingObjectHandler>(battle);
        selfDestructionTimeout -= deltaTime;
        collisionCheckCooldown -= deltaTime;
        if (selfDestructionTimeout > 0)
        {
            if (collisionCheckCooldown > 0) return false;
            collisionCheckCooldown = handler.collisionCheckCooldown;
            return handler.OnAdvanceTickTrigger(battle, this);
        }
        handler.OnSelfDestruction(battle, this);
        return true;
    }
}

/// <summary>An effect that places standing objects on the map, such as mines.</summary>
public interface IStandingObjectHandler
{
    /// <summary>Seconds between two calls of <see cref="OnAdvanceTickTrigger"/>.</summary>
    float collisionCheckCooldown => 0;

    /// <summary>Applies the effect of the object if units nearby trigger it.</summary>
    /// <returns>Whether the object is finished and can be removed.</returns>
    bool OnAdvanceTickTrigger(Battle battle, in StandingObject thing) => false;

    /// <summary>Called when the object has expired without being triggered.</summary>
    void OnSelfDestruction(Battle battle, in StandingObject thing) { }
}
