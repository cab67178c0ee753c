using Stage.Drawing;
using Stage.Windows;

namespace VL2.Library;

/// <summary>Additional content beside the text of an article. Each type is a derived class, which records refer to as "class".</summary>
public abstract class ArticleContent
{
    public abstract WindowComponent Open(Pictures pictures, ArticleInfo article);
}
