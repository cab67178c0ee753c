namespace KX.Content.Data;

/// <summary>Where a file gives a plain value or a list instead of an object of this type, it means this field alone.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShortFormAttribute(string field) : Attribute
{
    public string field { get; } = field;
}
