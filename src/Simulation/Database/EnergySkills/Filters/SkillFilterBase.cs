using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>
/// Chooses the targets of a skill. The result depends only on the filter's fields, the cast and the state of the match, so every client gets the same
/// targets in the same order.
/// </summary>
public abstract class SkillFilterBase
{
    /// <summary>The horizontal radius of the area in which the filter chooses; 0 if it has no area, below 0 for the whole map.</summary>
    public virtual float startRange { get => 0; set { } }

    /// <summary>The range when the skill has been active for this many seconds.</summary>
    public virtual float GetRange(float time) => startRange;

    /// <summary>Replaces the contents of the list with all targets found.</summary>
    /// <returns>False if a random choice has found no candidates. All other filters return true, even without targets.</returns>
    public abstract bool Find(List<IModifiable> result, in SkillCast cast);

    /// <summary>
    /// Whether the choice is random. Then <see cref="Find"/> changes the state of the match, and code that only aims must call
    /// <see cref="FindPossible"/> instead.
    /// </summary>
    public virtual bool isRandom => false;

    /// <summary>Finds all targets that the filter could choose if the skill were cast at the right place.</summary>
    public virtual void FindPossible(List<IModifiable> result, in SkillCast cast) => Find(result, cast);

    /// <summary>Returns a new list with the targets; null if <see cref="Find"/> returns false.</summary>
    public List<IModifiable>? GetObjects(in SkillCast cast)
    {
        List<IModifiable> result = [];
        return Find(result, cast) ? result : null;
    }

    public SkillFilterBase Copy() => (SkillFilterBase)MemberwiseClone();
}

/// <summary>Chooses targets around a place that belong to certain players.</summary>
public abstract class SkillRangeFilterBase : SkillFilterBase
{
    /// <summary>
    /// The horizontal radius of the area; below 0 for the whole map. The vertical radius is usually smaller, since the ground is seen at an angle.
    /// </summary>
    public float inRange = -1;

    /// <summary>Whether the area is a rectangle of the size <see cref="inRect"/>. Only filters for units can have one.</summary>
    public bool checkInRect;
    public Vector2 inRect;

    /// <summary>The owners of the targets, relative to the player who casts the skill.</summary>
    public PlayersModule.PlayersFilter ownerFilter;

    public override float startRange { get => inRange; set => inRange = value; }

    protected bool IsInRect(Vector2 position, Vector2 center)
        => new Rect(center.x - inRect.x / 2, center.y - inRect.y / 2, inRect.x, inRect.y).Contains(position);

    protected static bool IsInEllipse(Battle battle, Vector2 position, Vector2 center, float radius)
        => Geometry.IsInEllipse(position, center, radius, radius * battle.parameters.world.aspectRatio);

    protected bool IsOwnedRight(Player owner, in SkillCast cast) => cast.battle.players.CompareMyRelations(owner, cast.owner, ownerFilter);
}
