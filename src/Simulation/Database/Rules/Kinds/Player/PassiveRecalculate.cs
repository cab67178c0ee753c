using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Lets rules of the kind <see cref="Passive"/> begin and end during the match. Else they count as they do at its start.</summary>
public sealed class PassiveRecalculate : CustomRule
{
    public override void AdvanceTick(Player player, float deltaTime)
    {
        player.passiveFactors.Recalculate();
        player.army.RecalculateUnitsMaxCount();
    }
}
