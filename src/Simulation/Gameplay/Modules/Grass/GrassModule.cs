using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>Tall grass on summer maps: it hides units, slows them down, is trodden down by them, and burns.</summary>
public partial class GrassModule(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    public bool hasGrass => battle.currentState.grass.count > 0;

    /// <summary>Sets fire to all grass within an ellipse. In winter it melts the snow there.</summary>
    public void Burn(Vector2 position, float range)
    {
        if (battle.winterModule.hasSnow) battle.winterModule.Burn(position, range);
    }

    /// <summary>Whether a marching unit stands in grass.</summary>
    /// <param name="kill">The grass is on fire.</param>
    /// <param name="force">How tall the grass still is, from 0 to 1.</param>
    public virtual bool IsAffectedByGrass(Unit unit, float deltaTime, out bool kill, out float speedFactor, out float force)
    {
        (kill, speedFactor, force) = (false, 1, 1);
        return false;
    }

    /// <summary>One tuft of grass.</summary>
    public struct Item
    {
        public Vector2 position;

        /// <summary>Its height. Feet and fire lower it.</summary>
        public float health;
    }
}
