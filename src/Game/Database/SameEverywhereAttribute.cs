namespace VL2.Database;

/// <summary>Marks classes of records that servers can't change, because they define the controls or the foundation of the program.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SameEverywhereAttribute : Attribute;
