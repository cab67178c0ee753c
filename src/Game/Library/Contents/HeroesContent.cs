using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Library;

/// <summary>All heroes, and who they are.</summary>
public sealed class HeroesContent : ArticleContent
{
    public override WindowComponent Open(Pictures pictures, ArticleInfo article)
    {
        var view = new HeroViewComponent { applyGrayscale = false };
        var heroes = HeroesManager.GetItems().ToArray();
        return new BrowserComponent(view, heroes, index =>
        {
            view.SetInfo(heroes[index]);
            return (Localization.Get(heroes[index].GetTitle()), Localization.Get(heroes[index].GetDescription()));
        });
    }
}
