using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>
/// The units near something that a skill has left behind, such as a mine. They come one after the other: whoever needs only the first
/// doesn't look for the rest.
/// </summary>
/// <param name="owners">Whose they are, seen from the player whose skill it was.</param>
/// <param name="range">Half the width of the ground it covers; below 0 the whole map.</param>
internal struct UnitsAround(Player caster, PlayersModule.PlayersFilter owners, Vector2 center, float range)
{
    private ReachableUnits units = new(caster, owners, center, range < 0 ? float.PositiveInfinity : range);

    public readonly Unit Current => units.Current;

    public readonly UnitsAround GetEnumerator() => this;

    public bool MoveNext()
    {
        while (units.MoveNext())
            if (range < 0 || Geometry.IsInEllipse(Current.position, center, range, range * caster.battle.parameters.world.aspectRatio)) return true;
        return false;
    }
}
