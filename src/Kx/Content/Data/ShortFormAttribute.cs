namespace KX.Content.Data;

/// <summary>Lets files contain a plain value or a list instead of an object of this type. The fields named in the attribute get this value.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShortFormAttribute(params string[] fields) : Attribute
{
    public string[] fields { get; } = fields;
}
