using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>
/// A button with a hero's name and level, which opens the hero's page. An icon shows when the hero can be improved or has rewards to take.
/// </summary>
public sealed class HeroCaptionComponent : ButtonComponent
{
    private const float Height = 56, SignSize = 30;

    private readonly TextComponent level = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly bool hasName;
    private HeroInfo hero = null!;
    private bool hasNews;

    /// <param name="hasName">Whether the name is shown in addition to the level.</param>
    public HeroCaptionComponent(Pictures pictures, bool hasName = true)
    {
        this.hasName = hasName;
        layout = LineLayout.Row(Theme.gap, Align.Center);
        box.minimum = new(0, Height);
        tutorialTag = "Hero";
        label.textAlign = TextAlign.Left;
        label.Grow();
        Add(level.Align(Align.Center));
        SetCallback(() => WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, hero.clientId)));
    }

    /// <summary>Whether the button names the next level instead of the current one.</summary>
    public bool showsNextLevel { get; init; }

    public void SetHero(HeroInfo hero)
    {
        this.hero = hero;
        var own = SocialUtils.player.GetHeroItem(hero.clientId);
        if (hasName) SetText(hero.GetTitle());
        if (showsNextLevel) level.SetText("Hero|Grow", own?.level + 1);
        else level.SetText("Hero|Level", own?.level);
        level.active = own?.CanPlay() == true;
        meaning = level.active ? Localization.Get("Hero|OwnLevel", own!.level) : default;
        hasNews = own != null && HeroBadgeCounts.Has(own);
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        LookRarityComponent.DrawFrame(painter, size, hero.GetLook());
        if (hasNews)
            painter.Draw(painter.pictures.Get("sign/upgrade"), new(size.x - SignSize * 0.7f, -SignSize * 0.3f, SignSize, SignSize), Color.white,
                Color.white);
    }
}
