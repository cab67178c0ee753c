using KX;

namespace VL2.Database.Skills;

/// <summary>A possible target of a skill: a player, a building or a unit.</summary>
public interface IModifiable
{
    Vector2 position { get; }
}
