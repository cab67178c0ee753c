using KX;

namespace VL2.Database.Skills;

/// <summary>Whom a skill can act on: a player, a building or a unit.</summary>
public interface IModifiable
{
    Vector2 position { get; }
}
