using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Gameplay.HUD;

/// <summary>A panel with the portrait of a player's hero, and a text that the hero says.</summary>
public class SpeechComponent : PanelComponent
{
    protected const float TextWidth = 430;

    private const float PortraitSize = 72;

    public SpeechComponent(Player player)
    {
        (layout, padding) = (LineLayout.Row(Theme.gap), (12, 6, 12, 10));
        var portrait = new PortraitComponent();
        if (player.GetLook() is { } hero) portrait.SetHero(hero, player.info);
        Add(portrait.Size(PortraitSize, PortraitSize).Align(Align.Center));
        Add(text.Align(Align.Center));
    }

    public string sentence => text.text;

    protected TextComponent text { get; } = new() { role = TextRole.Heading };
}
