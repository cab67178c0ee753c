using Stage.Drawing;
using Stage.Windows;

namespace VL2.Library;

/// <summary>
/// What an article shows beside its text instead of a picture. The article's record selects a derived class with the property "class".
/// </summary>
public abstract class ArticleContent
{
    public abstract WindowComponent Open(Pictures pictures, ArticleInfo article);
}
