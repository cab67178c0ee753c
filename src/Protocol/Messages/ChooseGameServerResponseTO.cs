namespace VL2.ServerApi;

public class ChooseGameServerResponseTO : ModelTO
{
    public bool isLike;
    public string? host;
    public int port;
}
