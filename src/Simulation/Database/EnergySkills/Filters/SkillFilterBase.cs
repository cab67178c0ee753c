using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>
/// Chooses whom a skill acts on. A filter knows nothing but its own fields, the cast and the state of the match, so every client chooses the same, in
/// the same order.
/// </summary>
public abstract class SkillFilterBase
{
    /// <summary>The distance from the middle to the side of the ground that the filter covers; 0 when that plays no part.</summary>
    public virtual float startRange { get => 0; set { } }

    /// <summary>The range when the skill has been at work for some seconds.</summary>
    public virtual float GetRange(float time) => startRange;

    /// <summary>Fills the list with all that the filter finds. What was in it before is gone.</summary>
    /// <returns>False when it can't choose at all, which is not the same as to find nobody.</returns>
    public abstract bool Find(List<IModifiable> result, in SkillCast cast);

    /// <summary>
    /// Whether chance chooses. Then <see cref="Find"/> changes the match, and whoever only aims may ask no more than <see cref="FindPossible"/>.
    /// </summary>
    public virtual bool isRandom => false;

    /// <summary>Finds all whom the filter could choose, wherever the skill is cast.</summary>
    public virtual void FindPossible(List<IModifiable> result, in SkillCast cast) => Find(result, cast);

    /// <summary>A new list, or none when the filter can't choose at all.</summary>
    public List<IModifiable>? GetObjects(in SkillCast cast)
    {
        List<IModifiable> result = [];
        return Find(result, cast) ? result : null;
    }

    public SkillFilterBase Copy() => (SkillFilterBase)MemberwiseClone();
}

/// <summary>Chooses among what lies around a place, and belongs to the right players.</summary>
public abstract class SkillRangeFilterBase : SkillFilterBase
{
    /// <summary>
    /// The distance from the middle to the side of the ground that the filter covers. As the world lies flattened, the ground is less high than wide.
    /// Below 0 it is the whole map.
    /// </summary>
    public float inRange = -1;

    /// <summary>A rectangle of this size counts instead.</summary>
    public bool checkInRect;
    public Vector2 inRect;

    /// <summary>The owners of those it chooses, seen from the player who casts the skill.</summary>
    public PlayersModule.PlayersFilter ownerFilter;

    public override float startRange { get => inRange; set => inRange = value; }

    protected bool IsInRect(Vector2 position, Vector2 center)
        => new Rect(center.x - inRect.x / 2, center.y - inRect.y / 2, inRect.x, inRect.y).Contains(position);

    protected static bool IsInEllipse(Battle battle, Vector2 position, Vector2 center, float radius)
        => Geometry.IsInEllipse(position, center, radius, radius * battle.parameters.world.aspectRatio);

    protected bool IsOwnedRight(Player owner, in SkillCast cast) => cast.battle.players.CompareMyRelations(owner, cast.owner, ownerFilter);
}
