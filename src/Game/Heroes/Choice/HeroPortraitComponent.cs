using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Heroes;

/// <summary>A button with a hero's portrait on a coloured disc. The chosen hero is highlighted.</summary>
public sealed class HeroPortraitComponent : ButtonComponent
{
    private const float ChosenScale = 1.15f, DiscScale = 1.15f, SignSize = 28, GrowthSize = 22, RarityWidth = 4;

    private TextBlock? joinLevel, number, victories, gain;
    private bool canGrow, canBeWon, hasWon;
    private SkinHeroInfo look = null!;

    public HeroPortraitComponent(float size)
    {
        kind = ButtonKind.Bare;
        padding = 0;
        icon.Size(size, size);
    }

    public HeroInfo hero { get; private set; } = null!;

    public bool isChosen { get; set; }

    /// <summary>Whether the hero can be used here although the player doesn't have them.</summary>
    public bool isLent { get; set; }

    /// <summary>The icon of the bonus for the hero's next victory today; empty if there is none.</summary>
    public PictureId award { get; set; }

    /// <summary>Whether the hero can't be chosen, usually because the player doesn't have them yet.</summary>
    public bool isMissing { get; private set; }

    /// <summary>Changes the size of the picture, and of the disc behind it, which is a little larger.</summary>
    public void SetSize(float size)
    {
        icon.Size(size, size);
        var disc = MathF.Max(Theme.buttonHeight, size * DiscScale);
        this.MinWidth(disc).MinHeight(disc);
    }

    /// <param name="look">The hero's look; null for the one that the player has chosen.</param>
    public void SetHero(HeroInfo hero, SkinHeroInfo? look = null)
    {
        this.look = look ??= hero.GetLook();
        this.hero = hero;
        meaning = hero.GetTitle();
        SetIcon(look.GetIconResource(IconSize.Normal));
    }

    /// <param name="joinLevel">The player level at which the hero joins; 0 to show none.</param>
    public void SetMissing(bool isMissing, int joinLevel = 0)
    {
        this.isMissing = isMissing;
        canBeWon = isMissing && HeroesManager.IsHeroLockedByActiveChallenge(hero.clientId);
        icon.colorMode = isMissing ? ColorMode.Grey : ColorMode.Normal;
        icon.alpha = isMissing ? 0.7f : 1;
        var showsLevel = isMissing && !canBeWon && joinLevel > 0 && SocialUtils.player.knowsLevel;
        this.joinLevel = showsLevel ? Fonts.Layout($"{joinLevel}", Theme.badge, float.PositiveInfinity) : null;
    }

    /// <summary>Shows the progress of a hero.</summary>
    /// <param name="number">The number at the lower edge of the portrait, such as the rating or the level; 0 for none.</param>
    /// <param name="canGrow">Whether an icon shows that the hero can be upgraded.</param>
    /// <param name="victoriesToRank">The number of victories until the rank that the next upgrade requires; 0 if it is reached.</param>
    public void SetGrowth(int number, bool canGrow, int victoriesToRank = 0)
    {
        victories = victoriesToRank > 0 ? Fonts.Layout($"{victoriesToRank}", Theme.badge, float.PositiveInfinity) : null;
        this.number = number > 0 ? Fonts.Layout(Localization.Write(number), Theme.badge, float.PositiveInfinity) : null;
        this.canGrow = canGrow;
    }

    /// <summary>Shows the number of qualification matches played, instead of the rating.</summary>
    public void SetQualification(QualificationItemTO first)
        => number = Fonts.Layout($"{first.count}/{first.max}", Theme.badge, float.PositiveInfinity);

    /// <summary>Shows the points for the hero's next victory in an event, and a check mark for heroes who have already won.</summary>
    /// <param name="points">The points; 0 to show none.</param>
    public void SetGain(int points, bool hasWon)
    {
        gain = points > 0 ? Fonts.Layout($"+{Localization.Write(points)}", Theme.badge, float.PositiveInfinity) : null;
        this.hasWon = hasWon;
    }

    protected override void Draw(Painter painter)
    {
        if (isMissing) PortraitComponent.DrawDisc(painter, size, Theme.disabled);
        else if (isChosen) PortraitComponent.DrawDisc(painter, size, Theme.accent, ChosenScale);
        else PortraitComponent.DrawDisc(painter, size, look.color);
        if (!isMissing && look.uiRaritySkin is { } rarity) DrawRim(painter, rarity.color);
        base.Draw(painter);
    }

    /// <summary>Draws a ring inside the edge of the disc, which shows the rarity of the hero's look.</summary>
    private void DrawRim(Painter painter, Color color)
    {
        var width = MathF.Min(size.x, size.y) * (isChosen ? ChosenScale : 1) - RarityWidth - 4;
        painter.Stroke(new((size.x - width) / 2, (size.y - width) / 2, width, width), color, RarityWidth, width / 2);
    }

    /// <summary>The icon that marks a hero who is missing or only lent.</summary>
    private PictureId FindSign()
    {
        if (canBeWon) return "icon/ticket";
        if (joinLevel != null) return "icon/player-level"; // the same flag shows the player's own level elsewhere
        return isMissing ? "icon/lock" : "icon/clock";
    }

    /// <summary>Draws the icons and numbers at the edge of the disc, however wide the component is.</summary>
    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        var width = MathF.Min(size.x, size.y);
        var disc = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
        if ((gain ?? number) is { } below)
            painter.Draw(below, new(disc.center.x - below.size.x / 2, disc.yMax - below.size.y * 0.7f), Theme.chalk);
        if (hasWon) Draw("icon/check", disc.x);
        else if (!award.isEmpty) Draw(award, disc.x);
        if (canGrow) Draw("sign/upgrade", disc.xMax - GrowthSize);
        if (victories != null)
        {
            Draw("icon/cup", disc.xMax - GrowthSize);
            painter.Draw(victories, new(disc.xMax - GrowthSize - victories.size.x, disc.y), Theme.chalk);
        }
        if (!isMissing && !isLent) return;
        var bounds = new Rect(disc.xMax - SignSize, disc.yMax - SignSize, SignSize, SignSize);
        painter.Draw(painter.pictures.Get(FindSign()), bounds, Color.white, Color.white);
        if (joinLevel != null) painter.Draw(joinLevel, new(bounds.x - joinLevel.size.x + 2, bounds.yMax - joinLevel.size.y), Theme.chalk);

        void Draw(PictureId sign, float left)
            => painter.Draw(painter.pictures.Get(sign), new(left, disc.y, GrowthSize, GrowthSize), Color.white, Color.white);
    }
}
