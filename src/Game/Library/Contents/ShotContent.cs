using Stage.Drawing;
using Stage.Windows;
using VL2.Films;

namespace VL2.Library;

/// <summary>A moment of what an article speaks of, with the actors of films.</summary>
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
