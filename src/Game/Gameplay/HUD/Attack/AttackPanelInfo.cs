using KX;
using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>The forecasts that players see while they draw an attack order.</summary>
public sealed class AttackPanelInfo : DatabaseItem<AttackPanelInfo>
{
    /// <summary>The possible forecasts. The panel shows the first that applies.</summary>
    public AttackPanelData[] items = [];
}

/// <summary>One forecast of an attack, and when it applies.</summary>
public sealed class AttackPanelData
{
    /// <summary>Whether the forecast is for buildings whose garrison is hidden from the player.</summary>
    public bool unknownValue;

    /// <summary>Whether the attack may succeed. Then the panel also warns if the building would lose levels.</summary>
    public bool mayFall;

    /// <summary>The conditions for the forecast. It is shown only if all of them hold.</summary>
    public AttackForecastCondition[] conditions = [];
    public ViewContent view;

    public struct ViewContent
    {
        /// <summary>Possible texts of the forecast, one of which is chosen at random.</summary>
        public LocalizationKey[]? keys;
        public Color textColor;
        public PictureId resultSign;
    }
}

/// <summary>The numbers on which the forecast of an attack depends. Damage and defence are factors: 1.2 means 20% stronger.</summary>
public readonly record struct GameplayContext(int unitsSent, int targetUnits, decimal damage, decimal defense);

/// <summary>A condition that holds while a percentage is within its limits.</summary>
public abstract class AttackForecastCondition
{
    public float atLeast = float.NegativeInfinity;
    public float below = float.PositiveInfinity;

    public bool IsValid(in GameplayContext context) => GetPercent(context) is var percent && percent >= atLeast && percent < below;

    protected abstract float GetPercent(in GameplayContext context);
}

/// <summary>A condition for the strength of one defender minus that of one attacker, in percentage points.</summary>
public sealed class CheckGameplayPercent : AttackForecastCondition
{
    protected override float GetPercent(in GameplayContext context) => (float)((context.defense - context.damage) * 100);
}

/// <summary>
/// A condition for how many percent stronger all defenders together are than all attackers. For an empty building, this value is -100.
/// </summary>
public sealed class CheckUnitsPercent : AttackForecastCondition
{
    protected override float GetPercent(in GameplayContext context)
    {
        var attack = context.unitsSent * context.damage;
        return attack == 0 ? 0 : (float)((context.targetUnits * context.defense - attack) / attack * 100);
    }
}
