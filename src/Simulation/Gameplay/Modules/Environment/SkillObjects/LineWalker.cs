using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>An object that moves straight to a building, regardless of the terrain.</summary>
public struct LineWalker : ISkillObject
{
    public SkillObject common;
    public Vector2 moveFrom;
    public Vector2 moveTo;

    /// <summary>The index of the building.</summary>
    public int targetPointIndex;
    public float currentDistance;

    /// <summary>Seconds until the object starts to move.</summary>
    public float moveDelay;

    /// <summary>A value whose meaning depends on the effect.</summary>
    public float value;

    bool ISkillObject.AdvanceTick(Battle battle, float deltaTime)
    {
        var handler = common.GetHandler<ILineWalkerHandler>(battle);
        var length = Vector2.Distance(moveFrom, moveTo);
        if (moveDelay > 0) moveDelay -= deltaTime;
        else currentDistance = SkillObject.Advance(currentDistance, handler.velocity, deltaTime, length);
        common.MoveTo(length > 0 ? Vector2.Lerp(moveFrom, moveTo, currentDistance / length) : moveFrom);
        if (currentDistance < length) return false;
        handler.OnWalkerFinished(battle, this);
        return true;
    }
}

/// <summary>An effect that sends objects straight to a building.</summary>
public interface ILineWalkerHandler
{
    /// <summary>The speed in map units per second.</summary>
    float velocity { get; }

    /// <summary>Called when the object has reached its building.</summary>
    void OnWalkerFinished(Battle battle, in LineWalker walker);
}
