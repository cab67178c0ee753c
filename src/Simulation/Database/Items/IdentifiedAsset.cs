namespace VL2.Database;

/// <summary>
/// Data that is identified by its <see cref="id"/>, so that a copy made for a match equals the original. Ids are unique across all classes.
/// </summary>
public abstract class IdentifiedAsset : DataAsset
{
    /// <summary>Whether the id identifies the record. If not, the record equals only itself.</summary>
    public bool inDatabase = true;

    /// <summary>0 for a record without an id.</summary>
    public long id;

    /// <summary>Whether the record exists only for players whose test variant is in <see cref="testVariant"/>.</summary>
    public bool testVariantCheck;
    public TestVariantMask testVariant;

    /// <summary>Whether the record exists only for players who take part in <see cref="splitTest"/>.</summary>
    public bool splitTestCheck;
    public string? splitTest;

    public override bool Equals(object? obj)
        => obj is IdentifiedAsset other && (ReferenceEquals(this, other) || (inDatabase && id != 0 && id == other.id));

    public override int GetHashCode() => inDatabase && id != 0 ? (int)id ^ (int)(id >> 32) : InstanceId;

    public static bool operator ==(IdentifiedAsset? x, IdentifiedAsset? y) => x is null ? y is null : y is not null && x.Equals(y);

    public static bool operator !=(IdentifiedAsset? x, IdentifiedAsset? y) => !(x == y);
}

/// <summary>The variants of an A/B test. A record can be limited to some of them.</summary>
[Flags]
public enum TestVariantMask
{
    Undefined = 0,
    A = 1,
    B = 2,
    C = 4,
    D = 8,
    E = 16,
    F = 32,
}
