namespace VL2.Database;

/// <summary>A piece of gear that a hero wears, as short as documents and matches keep it.</summary>
/// <param name="row">Of the upper left corner of its shape, as it lies there.</param>
/// <param name="rotation">So many quarters it is turned clockwise.</param>
public readonly record struct WornItem(int clientId, int row, int column, int rotation = 0);
