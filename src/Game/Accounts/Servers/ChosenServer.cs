using KX;

namespace VL2.Accounts;

/// <summary>
/// Where the player's treasures are kept: by the server that comes with the game, or by another that they have named. The choice belongs to
/// this machine, so it doesn't follow them as the settings do.
/// </summary>
public static class ChosenServer
{
    private const string AddressKey = "Server.Address", AccessKey = "VL2.Auth.AccessId";

    /// <summary>Null for the server that comes with the game.</summary>
    public static Uri? address
    {
        get => Read(PlayerPrefs.GetString(AddressKey, ""));
        set
        {
            PlayerPrefs.SetString(AddressKey, value?.ToString());
            access = null;
        }
    }

    /// <summary>What opens a server again that has asked for a name and a password. Those themselves are not kept.</summary>
    public static string? access
    {
        get => PlayerPrefs.GetString(AccessKey, null);
        set => PlayerPrefs.SetString(AccessKey, value);
    }

    /// <summary>Null if it is no address of a server. Whoever writes only a name means a server nearby.</summary>
    public static Uri? Read(string text)
    {
        text = text.Trim();
        if (!text.Contains("://")) text = $"http://{text}";
        return Uri.TryCreate(text, UriKind.Absolute, out var address) && address is { Scheme: "http" or "https", Host: not "" } ? address : null;
    }
}
