using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Towers leave their owner's units alone, even where somebody without a team is nobody's ally.</summary>
public sealed class TowerFriendlyFire : CustomRule
{
    public override bool CanFriendlyFire(Player unitGroupOwner, Player towerOwner) => unitGroupOwner == towerOwner;
}
