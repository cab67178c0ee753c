using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player begins with some morale.</summary>
public sealed class MoraleOnStart : CustomRule
{
    public float moralePoints;

    public override void OnPlayerCreated(Player player) => player.morale.AddOnStart(moralePoints);
}
