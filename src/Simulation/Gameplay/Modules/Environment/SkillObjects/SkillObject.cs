using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// What all things have in common that skills put on the map: waves, ghosts, mines. They go on when the skill has ended; what they do
/// there is for the effect that has made them.
/// </summary>
public struct SkillObject
{
    /// <summary>The thing's number within the match, from 1 on.</summary>
    public int uniqueId;

    /// <summary>The number of its effect in the match's <see cref="SkillCatalog"/>.</summary>
    public int effect;
    public int owner;

    /// <summary>The number of the use that has made it, if that still cares for it.</summary>
    public int use;
    public int creationTick;
    public Vector2 position;
    public Vector2 prevPosition;

    internal readonly T GetHandler<T>(Battle battle) where T : class => (T)(object)battle.skills.catalog.GetEffect(effect);

    internal void MoveTo(Vector2 next) => (prevPosition, position) = (position, next);

    /// <summary>How far a thing has come after a tick. Without a speed it is at its end at once, so that it can't stay for ever.</summary>
    internal static float GoOn(float distance, float velocity, float deltaTime, float length)
        => velocity > 0 ? float.Min(distance + velocity * deltaTime, length) : length;
}

/// <summary>A kind of things that skills put on the map.</summary>
internal interface ISkillObject
{
    /// <returns>Whether the thing is over.</returns>
    bool AdvanceTick(Battle battle, float deltaTime);
}
