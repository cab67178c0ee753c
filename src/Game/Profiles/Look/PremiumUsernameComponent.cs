using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Profiles;

/// <summary>Somebody's name. Whoever has premium writes it in gold.</summary>
public sealed class PremiumUsernameComponent : TextComponent
{
    /// <summary>The style in which the name is written without gold.</summary>
    private TextRole? plain;

    /// <param name="isPlayer">Whether it shows the player's own name, also when it changes.</param>
    public PremiumUsernameComponent(bool isPlayer = false)
    {
        maxLines = 1;
        bestFit = true;
        isForeign = true;
        if (isPlayer) this.Follow(ShowPlayer, CallbackEventType.NameChanged, CallbackEventType.PremiumChanged);
    }

    /// <summary>Whether the name is written in gold. On light paper that is read only with a dark line around it.</summary>
    public bool isGolden
    {
        get => color != null;
        set
        {
            plain ??= role;
            Gild(this, plain.Value, value);
        }
    }

    /// <summary>Writes a name in gold or not, also one on a button.</summary>
    /// <param name="plain">The style in which the name is written without gold.</param>
    public static void Gild(TextComponent name, TextRole plain, bool isGolden)
    {
        name.color = isGolden ? Theme.accent : null;
        name.role = isGolden ? FindGolden(plain) : plain;
    }

    /// <summary>The name as it stands in other texts.</summary>
    /// <param name="name">The name; empty for somebody who hasn't told it yet.</param>
    public static string GetCaption(string? name) => string.IsNullOrEmpty(name) ? Localization.Get("Name|Nobody") : name;

    /// <param name="caption">The name; empty for somebody who hasn't told it yet.</param>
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
