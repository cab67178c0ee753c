namespace VL2.ServerApi;

/// <summary>A record whose type only its writer knows. In an envelope it is written as if that had named the type.</summary>
public sealed record TypedRecord(object? record, Type type);
