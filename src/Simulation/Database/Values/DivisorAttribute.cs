namespace VL2.Database.Values;

/// <summary>Marks a number by which others are divided: a match with a 0 there would end in nonsense.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DivisorAttribute : Attribute;
