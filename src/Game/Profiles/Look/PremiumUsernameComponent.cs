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
