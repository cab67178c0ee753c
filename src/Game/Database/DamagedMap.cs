namespace VL2.Database;

/// <summary>A file among the player's own maps of which the game can make none. The log says why.</summary>
public sealed record DamagedMap(string file)
{
    public string name => Path.GetFileName(file);
}
