using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A low strip to choose the leader in offline matches, where players can also try heroes whom they don't have.</summary>
public sealed class OfflineHeroChoiceComponent : HeroChoiceComponent
{
    private const float PartWidth = 400, WidthForTitle = 520;

    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly DeckButtonComponent deck;

    public OfflineHeroChoiceComponent(Pictures pictures) : base(PartWidth, portraitsInRow: HeroesManager.GetItems().Count)
    {
        padding = (Theme.gap, Theme.smallGap, Theme.gap, Theme.gap);
        texts.layout = LineLayout.Row(Theme.gap);
        texts.Add(title.Grow().Align(Align.Center));
        deck = texts.Add(new DeckButtonComponent(pictures, isFree: true).Align(Align.Start));
        texts.Add(MakeLuckButton());
        FollowHeroes();
    }

    protected override HeroInfo chosen => HeroesManager.instance.chosen;

    /// <summary>Decides here whether the name is shown, because the width is final. During measuring, several widths are tried.</summary>
    protected override void ArrangeParts()
    {
        var columns = size.x < 2 * PartWidth + Theme.gap ? 1 : 2;
        title.active = size.x / columns >= WidthForTitle;
        base.ArrangeParts();
    }

    protected override void Show(HeroPortraitComponent portrait) => portrait.isLent = !HeroesManager.HasJoined(portrait.hero);

    protected override void Describe(HeroInfo hero)
    {
        if (HeroesManager.HasJoined(hero)) title.SetText(hero.GetTitle());
        else title.SetText("Hero|Lent", hero.GetTitle());
        deck.SetHero(hero);
    }

    protected override void Press(HeroPortraitComponent portrait)
    {
        if (!portrait.isChosen) HeroesManager.instance.chosen = portrait.hero;
    }
}
