using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>Shows the emblem and name of the player who has opened the match menu.</summary>
internal sealed class MenuOwnerComponent : WindowComponent
{
    public MenuOwnerComponent(Player player)
    {
        layout = LineLayout.Row(Theme.smallGap);
        var shield = Add(new SideShieldComponent().Size(24, 28).Align(Align.Center));
        shield.SetSide(player.info);
        var name = Add(new TextComponent { role = TextRole.Heading }.Align(Align.Center));
        name.SetText(player.GetName);
    }
}
