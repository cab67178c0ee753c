using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Gameplay.Story;

namespace VL2.Matches;

/// <summary>On what somebody stands after a match: their name, and their place if there were more than two.</summary>
internal sealed class StepComponent : WindowComponent
{
    /// <summary>Of the signs for computer players among people, and for who has played by rules of their own. Their card explains both.</summary>
    private const float SignSize = 30;

    private readonly PlayedMatch match;
    private readonly PlayedMatch.Player player;
    private WoodSurface? surface;

    public StepComponent(PlayedMatch match, PlayedMatch.Player player)
    {
        (this.match, this.player) = (match, player);
        (layout, padding) = (new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center), (6, 16, 6, 15));
        if (player.position > 0) Add(CreateText(TextRole.Title)).SetValue(player.position);
        Add(CreateText(TextRole.Button)).SetValue(player.GetName());
        if (player.look is { isComputer: true }) AddSign("icon/clockwork");
        if (player.customRulesId != 0) AddSign("icon/options");
    }

    private void AddSign(PictureId picture) => Add(new ImageComponent { picture = picture }.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));

    protected override void Draw(Painter painter)
    {
        var color = match.GetPalette(player)!.uiColor; // the player can ask for other colours at any time
        if (surface?.color != color) surface = new(color, Theme.slotRadius);
        painter.Draw(surface, rect, Color.white);
    }

    private static TextComponent CreateText(TextRole role)
        => new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }.Align(Stage.Windows.Align.Center);
}
