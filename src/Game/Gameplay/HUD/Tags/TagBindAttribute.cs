namespace VL2.Gameplay.HUD.Tags;

/// <summary>Marks a value that developers want to see while they play.</summary>
/// <param name="caption">Stands before it.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TagBindAttribute(string caption) : Attribute
{
    public string caption { get; } = caption;
}
