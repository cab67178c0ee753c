using System.Text.RegularExpressions;

namespace VL2.ServerApi;

/// <summary>Social networks on which players can be found. Game and server share these numbers.</summary>
public enum SocialNetwork
{
    Discord = 1,
    Telegram = 2,
}

/// <summary>The names of people on a <see cref="SocialNetwork"/>.</summary>
public static partial class SocialAccountName
{
    /// <summary>Names become part of a web address, so they must not contain characters that change its target.</summary>
    public static bool IsAllowed(string? name) => name != null && Form().IsMatch(name);

    [GeneratedRegex(@"^[a-zA-Z0-9_][a-zA-Z0-9_.-]{0,63}\z")]
    private static partial Regex Form();
}

/// <summary>Social accounts linked to the profile.</summary>
public sealed class ProfileSocialsTO : ModelTO
{
    public ProfileSocialsItemTO[]? items;
}

public sealed class ProfileSocialsItemTO : ModelTO
{
    public int networkId;
    public string? account;
}

/// <summary>Request to add the player's account on a social network to the profile.</summary>
public sealed class ProfileSocialsAddItemTO : ModelTO
{
    public int networkId;
    public string? account;
}

public sealed class ProfileSocialsRemoveItemTO : ModelTO
{
    public int networkId;
}

public sealed class ProfileSocialsResponseTO : ModelTO;
