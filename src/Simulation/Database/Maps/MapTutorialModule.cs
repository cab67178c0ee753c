namespace VL2.Database.Map;

/// <summary>The lessons of a map.</summary>
public sealed class MapTutorialModule : MapModuleBase;
