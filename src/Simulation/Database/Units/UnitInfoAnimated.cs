namespace VL2.Database;

public sealed class UnitInfoAnimated : DataAsset;
