using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Profiles;

/// <summary>Somebody's name. Whoever has premium writes it in gold.</summary>
public sealed class PremiumUsernameComponent : TextComponent
{
    /// <param name="isPlayer">Shows the player's own name, also when it changes.</param>
    public PremiumUsernameComponent(bool isPlayer = false)
    {
        (maxLines, bestFit) = (1, true);
        if (isPlayer) this.Follow(ShowPlayer, CallbackEventType.NameChanged, CallbackEventType.PremiumChanged);
    }

    /// <summary>The same in words, for other texts.</summary>
    /// <param name="name">Nothing for who hasn't told it yet.</param>
    public static string GetCaption(string? name) => string.IsNullOrEmpty(name) ? Localization.Get("Name|Nobody") : name;

    /// <param name="caption">Nothing for who hasn't told it yet.</param>
    public void SetInfo(string caption, bool premium)
    {
        if (caption != "") SetValue(caption);
        else SetText("Name|Nobody");
        color = premium ? Theme.accent : null;
    }

    private void ShowPlayer()
    {
        var player = SocialUtils.player;
        SetInfo(player.userName, player.premium.IsActive());
    }
}
