using Stage.Drawing;
using Stage.Windows;

namespace VL2.Library;

/// <summary>
/// Additional content beside the text of an article. Each derived class is a type of content, which a record selects with its property "class".
/// </summary>
public abstract class ArticleContent
{
    public abstract WindowComponent Open(Pictures pictures, ArticleInfo article);
}
