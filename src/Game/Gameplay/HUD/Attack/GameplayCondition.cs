namespace VL2.Gameplay.HUD;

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
