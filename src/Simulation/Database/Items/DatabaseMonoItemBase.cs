namespace VL2.Database;

/// <summary>
/// A record with behaviour of its own, such as a skill or its effect. Each use gets its own copy, and it is reached
/// through the record that refers to it, never by a query.
/// </summary>
public abstract class DatabaseMonoItemBase : IdentifiedAsset;
