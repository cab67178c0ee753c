namespace VL2.ServerApi;

/// <summary>What the server answers when the player signs in: who they are, and where to go from here.</summary>
public sealed class AuthResponseTO : ModelTO
{
    public long userId;
    public string? accessId;
    public string? token;
    public string? secureLink;
    public string? gameCenterId;
    public string? googleGamesId;
    public string? huaweiOpenId;
    public string? country;
    public int result;
    public bool isNew;
    public string? httpHost;
    public string? gameHost;
    public int gamePort;
    public string? chatHost;
    public int chatPort;

    public enum AuthResult
    {
        OK = 0,
        KO = 1,
    }
}
