using KX;
using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>What the player is told of an attack before it begins.</summary>
public sealed class AttackPanelInfo : DatabaseItem<AttackPanelInfo>
{
    /// <summary>The judgements of an attack. The first one whose conditions hold is told.</summary>
    public AttackPanelData[] items = [];
}

/// <summary>One judgement of an attack, and when it is true.</summary>
public sealed class AttackPanelData
{
    /// <summary>For buildings whose garrison is a secret.</summary>
    public bool unknownValue;

    /// <summary>The building may fall, so the player hears what it will be then.</summary>
    public bool mayFall;

    /// <summary>The judgement is told only when all of these hold.</summary>
    public GameplayCondition[] conditions = [];
    public ViewContent view;

    public struct ViewContent
    {
        /// <summary>What is said of the attack: one of these texts, by chance.</summary>
        public LocalizationKey[]? keys;
        public Color textColor;
        public PictureId resultSign;
    }
}

/// <summary>What is known of an attack. The strengths are factors: 1.2 counts for a fifth more.</summary>
public readonly record struct GameplayContext(int unitsSent, int targetUnits, decimal damage, decimal defense);

/// <summary>Holds while a number lies between its limits.</summary>
public abstract class GameplayCondition
{
    public float atLeast = float.NegativeInfinity;
    public float below = float.PositiveInfinity;

    public bool IsValid(in GameplayContext context) => GetPercent(context) is var percent && percent >= atLeast && percent < below;

    protected abstract float GetPercent(in GameplayContext context);
}

/// <summary>By how much a defender is better than an attacker, man against man.</summary>
public sealed class CheckGameplayPercent : GameplayCondition
{
    protected override float GetPercent(in GameplayContext context) => (float)((context.defense - context.damage) * 100);
}

/// <summary>By how much all defenders together are stronger than all attackers: -100 is an empty building.</summary>
public sealed class CheckUnitsPercent : GameplayCondition
{
    protected override float GetPercent(in GameplayContext context)
    {
        var attack = context.unitsSent * context.damage;
        return attack == 0 ? 0 : (float)((context.targetUnits * context.defense - attack) / attack * 100);
    }
}
