namespace KX.Content.Data;

/// <summary>Where a file gives a plain value or a list instead of an object of this type, it means these fields.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShortFormAttribute(params string[] fields) : Attribute
{
    public string[] fields { get; } = fields;
}
