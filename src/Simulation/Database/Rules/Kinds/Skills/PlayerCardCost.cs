using VL2.Database.EnergySkills;
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Skills cost more energy or less.</summary>
public sealed class PlayerCardCost : SlotRule
{
    public SkillDataModificatorBase.Operation operation;
    public float operationValue;

    /// <summary>No skill becomes cheaper than that. One that was before stays as it is.</summary>
    public float minimumResult = 50;

    public override float GetCardCost(float cost, Player player, int slotIndex) => !IsFor(player, slotIndex) ? cost
        : float.Max(SkillDataModificatorBase.Operate(cost, operationValue, operation), float.Min(cost, minimumResult));
}
