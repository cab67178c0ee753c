using System.Text.RegularExpressions;

namespace VL2.ServerApi;

/// <summary>Where people can say that they are found. By these numbers game and server know the networks.</summary>
public enum SocialNetwork
{
    Discord = 1,
    Telegram = 2,
}

/// <summary>How people are called on a <see cref="SocialNetwork"/>.</summary>
public static partial class SocialName
{
    /// <summary>A name becomes a part of an address, so nothing in it may lead anywhere else.</summary>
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

/// <summary>The player says how they are called on a network. An earlier name there goes.</summary>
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
