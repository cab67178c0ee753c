namespace VL2.Database;

/// <summary>A file among the player's own maps of which the game can make none.</summary>
/// <param name="fault">Why.</param>
public sealed record DamagedMap(string file, string fault)
{
    public string name => Path.GetFileName(file);
}
