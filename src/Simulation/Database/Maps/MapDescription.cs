namespace VL2.Database;

/// <summary>Names a map in menus that don't hold its header.</summary>
public readonly record struct MapDescription(int id, bool tutorial = false, bool multiplayer = false);
