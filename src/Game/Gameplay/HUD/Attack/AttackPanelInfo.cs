using KX;
using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>The forecasts that the player reads before an attack.</summary>
public sealed class AttackPanelInfo : DatabaseItem<AttackPanelInfo>
{
    /// <summary>The forecasts. The first one whose conditions hold is shown.</summary>
    public AttackPanelData[] items = [];
}

/// <summary>One forecast of an attack, and when it applies.</summary>
public sealed class AttackPanelData
{
    /// <summary>For buildings whose garrison is hidden from the player.</summary>
    public bool unknownValue;

    /// <summary>Whether the building may be captured, so that the panel also says which level it will have then.</summary>
    public bool mayFall;

    /// <summary>The forecast is shown only when all of these hold.</summary>
    public GameplayCondition[] conditions = [];
    public ViewContent view;

    public struct ViewContent
    {
        /// <summary>The text of the forecast: one of these at random.</summary>
        public LocalizationKey[]? keys;
        public Color textColor;
        public PictureId resultSign;
    }
}

/// <summary>What is known of an attack. The strengths are factors: 1.2 counts for a fifth more.</summary>
public readonly record struct GameplayContext(int unitsSent, int targetUnits, decimal damage, decimal defense);

/// <summary>Holds while a value lies within its limits.</summary>
public abstract class GameplayCondition
{
    public float atLeast = float.NegativeInfinity;
    public float below = float.PositiveInfinity;

    public bool IsValid(in GameplayContext context) => GetPercent(context) is var percent && percent >= atLeast && percent < below;

    protected abstract float GetPercent(in GameplayContext context);
}

/// <summary>By how many percent one defender is stronger than one attacker.</summary>
public sealed class CheckGameplayPercent : GameplayCondition
{
    protected override float GetPercent(in GameplayContext context) => (float)((context.defense - context.damage) * 100);
}

/// <summary>By how many percent all defenders together are stronger than all attackers: -100 is an empty building.</summary>
public sealed class CheckUnitsPercent : GameplayCondition
{
    protected override float GetPercent(in GameplayContext context)
    {
        var attack = context.unitsSent * context.damage;
        return attack == 0 ? 0 : (float)((context.targetUnits * context.defense - attack) / attack * 100);
    }
}
