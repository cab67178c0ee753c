using VL2.Database.Managers;
using VL2.Profiles;
using static VL2.Library.LibraryCategoryInfo;

namespace VL2.Library;

/// <summary>All articles, and whether the player has read them.</summary>
public static class LibraryArticles
{
    private const string ReadKey = "Library.ReadCounter.";

    public static IEnumerable<LibraryCategoryInfo> all => DatabaseManager.GetFiltered<LibraryCategoryInfo>().OrderBy(category => category.id);

    /// <summary>The group that contains an article; null if the article doesn't exist.</summary>
    public static SubCategory? FindGroup(int number)
        => all.SelectMany(category => category.subCategories)
        .FirstOrDefault(group => Array.Exists(group.items, article => article.clientId == number));

    /// <summary>
    /// Whether the article is listed in the library. While features are unlocked one by one, articles about locked features are hidden unless the
    /// player has already read them. Articles that need a feature that never opens are always hidden.
    /// </summary>
    public static bool IsOpen(ArticleInfo article) => !(article.needsFeature && SocialUtils.player.NeverOpens(article.feature))
        && (SocialUtils.player.ShowsThingsOf(article.feature) || IsRead(article));

    public static bool IsRead(ArticleInfo article) => SocialUtils.player.binDataRaw.Get(ReadKey + article.clientId) != 0;

    public static void SetRead(ArticleInfo article)
    {
        if (!IsRead(article)) SocialUtils.player.binDataRaw.Set(ReadKey + article.clientId, 1);
    }

    /// <summary>Whether the article is listed and hasn't been read.</summary>
    public static bool IsNew(ArticleInfo article) => IsOpen(article) && !IsRead(article);

    public static int CountUnread(this LibraryCategoryInfo category)
        => category.subCategories.Sum(group => group.items.Count(IsNew));
}
