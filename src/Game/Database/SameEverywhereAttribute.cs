namespace VL2.Database;

/// <summary>Marks classes of records that no server changes: players steer the program by them, or it stands on them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SameEverywhereAttribute : Attribute;
