using Stage.Drawing;
using Stage.Windows;
using VL2.Films;

namespace VL2.Library;

/// <summary>A scene about the article's topic, played like a film.</summary>
public sealed class ShotContent : ArticleContent
{
    public Shot shot = null!;

    public override WindowComponent Open(Pictures pictures, ArticleInfo article)
    {
        var view = new ShotComponent();
        view.SetShot(pictures, shot);
        return view;
    }
}
