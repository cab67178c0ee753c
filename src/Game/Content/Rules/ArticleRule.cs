/*
 * Demands a positive clientId of each article, and otherwise suggests the number after the highest
 * one in the database.
 */
using VL2.Database;
using VL2.Database.Managers;
using VL2.Library;

namespace VL2.Content.Rules;

internal sealed class ArticleRule : RecordRule<ArticleInfo>
{
    public override bool needsGame => true;

    protected override void Check(ArticleInfo article)
    {
        if (article.clientId > 0) return; // a link without a number would open the article 0
        // Appending the article itself keeps Max from throwing on an empty sequence.
        var free = DatabaseManager.GetFiltered<ArticleInfo>().Append(article).Max(other => other.clientId) + 1;
        Expect(false, "clientId", $"An article needs a \"clientId\" above 0, by which texts lead to it; {free} is free");
    }
}
