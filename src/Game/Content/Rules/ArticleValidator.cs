/*
 * Rejects articles whose clientId isn't positive, and names a number that they could take instead.
 */
using VL2.Database;
using VL2.Database.Managers;
using VL2.Library;

namespace VL2.Content.Rules;

internal sealed class ArticleValidator : RecordValidator<ArticleInfo>
{
    public override bool needsGame => true;

    protected override void Check(ArticleInfo article)
    {
        if (article.clientId > 0) return; // 0 stands for an invalid link, so no article can have it
        // With 3 and 7 in use this gives 8, not the gap at 4.
        var free = DatabaseManager.GetFiltered<ArticleInfo>().Append(article).Max(other => other.clientId) + 1;
        Expect(false, "clientId", $"An article needs a \"clientId\" above 0, so that texts can link to it; {free} is free");
    }
}
