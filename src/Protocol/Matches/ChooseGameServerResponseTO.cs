namespace VL2.ServerApi;

public class ChooseGameServerResponseTO : ModelTO
{
    public bool isLike;
    public string? host;
    public int port;

    /// <summary>Tells the match server who comes. It opens nothing else.</summary>
    public string? ticket;
}
