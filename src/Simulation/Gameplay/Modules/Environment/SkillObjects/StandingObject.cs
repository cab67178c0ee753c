namespace VL2.Gameplay.Modules.Environment;

/// <summary>Something that lies on the ground until somebody sets it off or its time is over, such as a mine.</summary>
public struct StandingObject : ISkillObject
{
    public SkillObject common;

    /// <summary>Seconds until its effect looks around there again.</summary>
    public float collisionCheckCooldown;

    /// <summary>Seconds until the thing is over in any case.</summary>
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

/// <summary>An effect that lays something on the ground.</summary>
public interface IStandingObjectHandler
{
    /// <summary>Seconds from one look around to the next.</summary>
    float collisionCheckCooldown => 0;

    /// <summary>The effect looks for those who set the thing off, and does to them what it is for.</summary>
    /// <returns>Whether the thing is over.</returns>
    bool OnAdvanceTickTrigger(Battle battle, in StandingObject thing) => false;

    /// <summary>Nobody has set the thing off in time.</summary>
    void OnSelfDestruction(Battle battle, in StandingObject thing) { }
}
