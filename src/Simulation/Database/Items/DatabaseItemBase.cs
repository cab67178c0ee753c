namespace VL2.Database;

/// <summary>A record that can be found in the database.</summary>
public abstract class DatabaseItemBase : IdentifiedAsset;
