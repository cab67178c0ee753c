namespace VL2.ServerApi;

public sealed class EntryPointResponseTO : ModelTO
{
    /// <summary>Where the game can tell how it is played, if the player agrees. None if nobody wants to know it.</summary>
    public string? statHost;
    public string? authHost;

    /// <summary>Where there is what the server's owner has changed of the game. None if all is as everywhere.</summary>
    public string? dataHost;

    /// <summary>Names exactly this state of it.</summary>
    public string? dataMark;
}
