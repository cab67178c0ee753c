namespace VL2.Database;

/// <summary>Players steer the program by records of this class, or it stands on them: no server changes them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SameEverywhereAttribute : Attribute;
