namespace Server.People;

/// <summary>How a hero stands in the trials of an event.</summary>
public sealed class Trial
{
    public int hero;

    /// <summary>Since they have begun anew.</summary>
    public int games;
    public int wins;

    /// <summary>So many victories have brought their points. Who begins anew gets none of them twice.</summary>
    public int taken;

    /// <summary>How often they have begun anew.</summary>
    public int restarts;

    public bool hasLost => games > wins;
}
