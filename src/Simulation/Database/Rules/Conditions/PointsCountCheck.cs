using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Looks at how many buildings of some kinds the player has.</summary>
public sealed class PointsCountCheck : ICustomCondition
{
    public Comparison condition;
    public PointInfo.Type pointTypes;
    public int value;

    public bool IsValid(Player owner)
        => pointTypes != 0 && owner.battle.players.isFull && condition.Holds(owner.buildings.CountWorking(pointTypes), value);
}
