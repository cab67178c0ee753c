namespace VL2.Database;

/// <summary>Marks classes of records that servers can't change.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SameOnAllServersAttribute : Attribute;
