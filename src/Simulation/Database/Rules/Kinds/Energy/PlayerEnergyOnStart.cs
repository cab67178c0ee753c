using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player begins with some energy.</summary>
public sealed class PlayerEnergyOnStart : CustomRule
{
    public float value;

    public override void OnPlayerCreated(Player player) => player.energy.AddEnergy(value);
}
