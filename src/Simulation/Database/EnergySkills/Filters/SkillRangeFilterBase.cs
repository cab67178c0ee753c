using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses among what lies around a place, and belongs to the right players.</summary>
public abstract class SkillRangeFilterBase : SkillFilterBase
{
    /// <summary>Half the width of the ground it covers, on which the world lies flattened; below 0 the whole map.</summary>
    public float inRange = -1;

    /// <summary>A rectangle of this size counts instead.</summary>
    public bool checkInRect;
    public Vector2 inRect;

    /// <summary>Whose they are, seen from the player who casts the skill.</summary>
    public PlayersModule.PlayersFilter ownerFilter;

    public override float startRange { get => inRange; set => inRange = value; }

    protected bool IsInRect(Vector2 position, Vector2 center)
        => new Rect(center.x - inRect.x / 2, center.y - inRect.y / 2, inRect.x, inRect.y).Contains(position);

    protected static bool IsInEllipse(Battle battle, Vector2 position, Vector2 center, float radius)
        => Geometry.IsInEllipse(position, center, radius, radius * battle.parameters.world.aspectRatio);

    protected bool IsOwnedRight(Player owner, in SkillCast cast) => cast.battle.players.CompareMyRelations(owner, cast.owner, ownerFilter);
}
