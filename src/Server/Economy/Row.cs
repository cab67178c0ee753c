namespace Server.Economy;

/// <summary>A line that can stand in the tables before the thing it is about exists.</summary>
public abstract class Row
{
    /// <summary>
    /// What has to be built before the line counts. Until then nobody can buy it, and whoever earns it gets gold of the same
    /// worth.
    /// </summary>
    public Unbuilt? needs;
}

/// <summary>What the game doesn't have yet. Whoever builds it deletes its name here, and the reader then names all lines that wait for it.</summary>
public enum Unbuilt
{
}
