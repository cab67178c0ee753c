namespace VL2.Gameplay.Modules.Environment;

/// <summary>Something that lies on the ground until it has done what it is for, such as a mine.</summary>
public struct StandingObject : ISkillObject
{
    public SkillObject common;

    /// <summary>Which of the pictures of its effect it has.</summary>
    public int spriteIndex;

    // For the effect, which counts them down, in seconds: until it looks around again, and until it is over in any case.
    public float collisionCheckCooldown;
    public float selfDestructionTimeout;

    bool ISkillObject.AdvanceTick(Battle battle, float deltaTime)
    {
        var handler = common.GetHandler<IStandingObjectHandler>(battle);
        if (!handler.OnAdvanceTickTrigger(battle, ref this, deltaTime)) return false;
        handler.OnStandingObjectFinished(battle, this);
        return true;
    }
}

/// <summary>An effect that lays such things.</summary>
public interface IStandingObjectHandler
{
    /// <returns>Whether it is over.</returns>
    bool OnAdvanceTickTrigger(Battle battle, ref StandingObject thing, float deltaTime);

    void OnStandingObjectFinished(Battle battle, in StandingObject thing) { }
}
