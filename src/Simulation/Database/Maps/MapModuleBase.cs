namespace VL2.Database;

/// <summary>One aspect of a map, such as its routes.</summary>
public abstract class MapModuleBase : DataAsset;
