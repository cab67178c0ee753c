using Stage.Drawing;
using Stage.Windows;

namespace VL2.Library;

/// <summary>What an article shows beside its text. A new kind is a class derived from this, which records name by their "class".</summary>
public abstract class ArticleContent
{
    public abstract WindowComponent Open(Pictures pictures, ArticleInfo article);
}
