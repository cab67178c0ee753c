using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Cloth in the colour of a player, with their hero and name. Those of the people here have a bright hem.</summary>
internal sealed class IntroBannerComponent : WindowComponent
{
    /// <summary>Of what isn't behind the players bar.</summary>
    public const float ContentHeight = Face + NameHeight + 2 * Gap;

    private const float Face = 70, NameHeight = 28, Gap = 5, Heart = 26, Line = 3, Hem = 6, Radius = 14;

    private readonly Player player;
    private readonly float top;
    private readonly PortraitComponent face = new();
    private readonly TextComponent title = new() { role = TextRole.Button, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };

    /// <summary>Only partners have it.</summary>
    private readonly ImageComponent heart = new() { picture = "sign/friend" };

    /// <param name="top">So much of it the players bar hides.</param>
    public IntroBannerComponent(Player player, float top, bool isAlly)
    {
        (this.player, this.top) = (player, top);
        if (player.heroInfo != null) face.SetHero(player.heroInfo, player.info);
        Add(face);
        Add(title).SetValue(player.GetName());
        if (isAlly) Add(heart);
    }

    protected override void ArrangeParts()
    {
        face.Arrange(new((size.x - Face) / 2, top + Gap, Face, Face));
        heart.Arrange(new(size.x / 2 + Face / 2 - Heart, top + Gap + Face - Heart, Heart, Heart));
        title.Arrange(new(Hem + Gap, top + Gap + Face, size.x - 2 * (Hem + Gap), NameHeight));
    }

    protected override void Draw(Painter painter)
    {
        var cloth = new Rect(Line, -Radius, size.x - 2 * Line, size.y + Radius);
        var color = player.info.GetPalette()!.barColor;
        painter.Fill(cloth, Theme.outline, Radius);
        painter.Fill(cloth.Inset(Line), player.isLocalNotBot ? Theme.chalk : Color.Lerp(color, Theme.outline, 0.3f), Radius - Line);
        painter.Fill(cloth.Inset(Hem), color, Radius - Hem);
    }
}
