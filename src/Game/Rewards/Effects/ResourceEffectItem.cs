namespace VL2.Rewards;

/// <summary>A resource that has a counter.</summary>
/// <param name="customId">Of which hero, event or activity; 0 for what there is only once.</param>
public readonly record struct ResourceEffectItem(ResourceType type, int customId = 0)
{
    public static implicit operator ResourceEffectItem(ResourceType type) => new(type);
}
