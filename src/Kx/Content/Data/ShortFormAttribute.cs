namespace KX.Content.Data;

/// <summary>Lets files write a plain value or a list instead of an object of this type. These fields then get that value.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShortFormAttribute(params string[] fields) : Attribute
{
    public string[] fields { get; } = fields;
}
