using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Profiles;

/// <summary>A player's name. Players with premium have a golden one.</summary>
public sealed class PremiumUsernameComponent : TextComponent
{
    /// <summary>The text role of the name if it isn't golden.</summary>
    private TextRole? plain;

    /// <param name="isPlayer">Whether to show the player's own name and follow its changes.</param>
    public PremiumUsernameComponent(bool isPlayer = false)
    {
        maxLines = 1;
        bestFit = true;
        isPlainText = true;
        if (isPlayer) this.Follow(ShowPlayer, CallbackEventType.NameChanged, CallbackEventType.PremiumChanged);
    }

    /// <summary>Whether the name is golden. Golden text has a dark outline, because it would be unreadable on light paper without it.</summary>
    public bool isGolden
    {
        get => color != null;
        set
        {
            plain ??= role;
            Gild(this, plain.Value, value);
        }
    }

    /// <summary>Makes a name golden or plain.</summary>
    /// <param name="plain">The text role of the name if it isn't golden.</param>
    public static void Gild(TextComponent name, TextRole plain, bool isGolden)
    {
        name.color = isGolden ? Theme.accent : null;
        name.role = isGolden ? FindGolden(plain) : plain;
    }

    /// <summary>Returns the name for use in other texts.</summary>
    /// <param name="name">The name; empty if the player hasn't chosen one yet.</param>
    public static string GetCaption(string? name) => string.IsNullOrEmpty(name) ? Localization.Get("Name|Nobody") : name;

    /// <param name="caption">The name; empty if the player hasn't chosen one yet.</param>
    public void SetInfo(string caption, bool premium)
    {
        if (caption != "") SetValue(caption);
        else SetText("Name|Nobody");
        isGolden = premium;
    }

    private static TextRole FindGolden(TextRole role) => role switch
    {
        TextRole.Small or TextRole.Body or TextRole.Strong => TextRole.Badge,
        TextRole.Heading => TextRole.Button,
        _ => role,
    };

    private void ShowPlayer()
    {
        var player = SocialUtils.player;
        SetInfo(player.userName, player.premium.IsActive());
    }
}
