using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// How much energy the player has for skills.

/// <summary>The player gathers energy faster, or gets some now and then.</summary>
public sealed class PlayerEnergy : CustomRule
{
    /// <summary>Seconds between two gifts of energy; 0 for none.</summary>
    public float everySeconds;
    public float add;

    /// <summary>The factor for all energy that doesn't come by itself, such as that from lost units.</summary>
    public float addEnergyFactor = 1;

    /// <summary>The factor for energy that comes by itself.</summary>
    public float addEnergyPassiveFactor = 1;

    public override float AddEnergy(float delta) => delta * addEnergyFactor;

    public override float AddEnergyPassive(float delta) => delta * addEnergyPassiveFactor;

    public override void AddTimedEnergy(Player player)
    {
        if (player.battle.time.IsNewInterval(everySeconds)) player.energy.AddEnergy(add);
    }
}

/// <summary>Raises the maximum of the player's energy.</summary>
public sealed class PlayerEnergyMax : CustomRule
{
    public float add;

    public override float GetMaxEnergy(float value) => value + add;
}

/// <summary>The player begins with some energy.</summary>
public sealed class PlayerEnergyOnStart : CustomRule
{
    public float value;

    public override void OnPlayerCreated(Player player) => player.energy.AddEnergy(value);
}
