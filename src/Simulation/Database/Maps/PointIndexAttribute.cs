namespace VL2.Database.Map;

/// <summary>The field names points by their places in the map's list, or none by -1. So a check finds those that aren't there.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PointIndexAttribute : Attribute;
