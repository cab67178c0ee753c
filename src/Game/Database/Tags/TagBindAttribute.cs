namespace VL2.Database;

/// <summary>Shows a member in screens: a member m of a class C answers to the tag "C_m".</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TagBindAttribute(TagData.Type type) : Attribute
{
    public TagData.Type type { get; } = type;
}
