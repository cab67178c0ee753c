namespace VL2.ServerApi;

/// <summary>For texts that the game reads, not people. They can be long, and half of one would be worth nothing.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class HoldsDataAttribute : Attribute;
