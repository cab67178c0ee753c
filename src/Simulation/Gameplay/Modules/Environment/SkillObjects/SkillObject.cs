using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// The common data of all objects that skills place on the map, such as waves, ghosts and mines. The effect that has created an object defines its
/// behaviour.
/// </summary>
public struct SkillObject
{
    /// <summary>The id of the object within the match, from 1.</summary>
    public int uniqueId;

    /// <summary>The index of its effect in the match's <see cref="SkillCatalog"/>.</summary>
    public int effect;
    public int owner;

    /// <summary>The id of the effect instance whose end removes the object; 0 if there is none.</summary>
    public int use;
    public int creationTick;
    public Vector2 position;
    public Vector2 prevPosition;

    internal readonly T GetHandler<T>(Battle battle) where T : class => (T)(object)battle.skills.catalog.GetEffect(effect);

    internal void MoveTo(Vector2 next) => (prevPosition, position) = (position, next);

    /// <summary>
    /// The distance covered after a tick. An object without speed reaches the end of its path at once, so that it can't stay forever.
    /// </summary>
    internal static float Advance(float distance, float velocity, float deltaTime, float length)
        => velocity > 0 ? float.Min(distance + velocity * deltaTime, length) : length;
}

/// <summary>A kind of object that skills place on the map.</summary>
internal interface ISkillObject
{
    /// <returns>Whether the object is finished and can be removed.</returns>
    bool AdvanceTick(Battle battle, float deltaTime);
}
