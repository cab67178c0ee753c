namespace VL2.ServerApi;

/// <summary>What the server answers when the player signs in: where to go from here.</summary>
public sealed class AuthResponseTO
{
    public string? httpHost;
    public string? gameHost;
    public int gamePort;
    public string? chatHost;
    public int chatPort;
}
