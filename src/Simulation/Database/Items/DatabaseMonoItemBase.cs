namespace VL2.Database;

/// <summary>
/// A record with behaviour of its own, such as a skill or its effect. Each use gets its own copy, and it is reached
/// through the record that refers to it, never by a query.
/// </summary>
public abstract class DatabaseMonoItemBase : DataAsset, IDatabaseMonoItem
{
    public bool inDatabase = true;
    public long id;
    public bool testVariantCheck;
    public TestVariantMask testVariant;
    public bool splitTestCheck;
    public string? splitTest;

    public override bool Equals(object? obj)
        => obj is DatabaseMonoItemBase other && (ReferenceEquals(this, other) || (inDatabase && id != 0 && id == other.id));

    public override int GetHashCode() => inDatabase && id != 0 ? (int)id ^ (int)(id >> 32) : InstanceId;

    public virtual void ResetToDefault() { }

    public static bool operator ==(DatabaseMonoItemBase? x, DatabaseMonoItemBase? y) => x is null ? y is null : y is not null && x.Equals(y);

    public static bool operator !=(DatabaseMonoItemBase? x, DatabaseMonoItemBase? y) => !(x == y);
}
