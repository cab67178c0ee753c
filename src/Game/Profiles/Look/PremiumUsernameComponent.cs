using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Profiles;

/// <summary>Somebody's name. Whoever has premium writes it in gold.</summary>
public sealed class PremiumUsernameComponent : TextComponent
{
    /// <summary>As it is written without gold.</summary>
    private TextRole? plain;

    /// <param name="isPlayer">Shows the player's own name, also when it changes.</param>
    public PremiumUsernameComponent(bool isPlayer = false)
    {
        (maxLines, bestFit, isForeign) = (1, true, true);
        if (isPlayer) this.Follow(ShowPlayer, CallbackEventType.NameChanged, CallbackEventType.PremiumChanged);
    }

    /// <summary>On light paper gold is read only with a dark line around it.</summary>
    public bool isGolden
    {
        get => color != null;
        set
        {
            plain ??= role;
            Gild(this, plain.Value, value);
        }
    }

    /// <summary>For names on buttons.</summary>
    /// <param name="plain">How it is written without gold.</param>
    public static void Gild(TextComponent name, TextRole plain, bool isGolden)
    {
        name.color = isGolden ? Theme.accent : null;
        name.role = isGolden ? FindGolden(plain) : plain;
    }

    /// <summary>The same in words, for other texts.</summary>
    /// <param name="name">Nothing for who hasn't told it yet.</param>
    public static string GetCaption(string? name) => string.IsNullOrEmpty(name) ? Localization.Get("Name|Nobody") : name;

    /// <param name="caption">Nothing for who hasn't told it yet.</param>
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
