using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Library;

/// <summary>All heroes with their descriptions, cards and talents. A press on a card explains it.</summary>
public sealed class HeroesContent : ArticleContent
{
    private const float CardHeight = 68, MinFigureSize = 100;

    public override WindowComponent Open(Pictures pictures, ArticleInfo article)
    {
        var view = new HeroViewComponent { applyGrayscale = false };
        var cards = new ListComponent
        {
            template = () => new CardItemComponent().Size(CardHeight * CardComponent.Aspect, CardHeight), layout = LineLayout.Row(Theme.smallGap),
        };
        var stage = new Group { layout = LineLayout.Column(0) };
        stage.Add(view.MinHeight(MinFigureSize).Grow());
        stage.Add(cards.Align(Align.Center));
        var heroes = HeroesManager.GetItems().ToArray();
        return new ShowcaseComponent(stage, heroes, index =>
        {
            var hero = heroes[index];
            view.SetInfo(hero);
            DeckCard[] own = [.. FindCards(hero)];
            cards.Fill<CardItemComponent>(own.Length, (item, place) => item.SetInfo(own[place]));
            return (Localization.Get(hero.GetTitle()), Localization.Get(hero.GetDescription()));
        });
    }

    private static IEnumerable<DeckCard> FindCards(HeroInfo hero)
        => hero.startSkills.Select(DeckCard.Of).Concat((hero.talentSkills ?? []).Select(own => DeckCard.Of(own.skill))).OfType<DeckCard>();
}
