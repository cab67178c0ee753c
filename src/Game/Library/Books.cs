using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Library.LibraryCategoryInfo;

namespace VL2.Library;

/// <summary>Knows all articles, and which of them the player has read.</summary>
public static class Books
{
    private const string ReadKey = "Library.ReadCounter.";

    public static IEnumerable<LibraryCategoryInfo> all => DatabaseManager.GetFiltered<LibraryCategoryInfo>().OrderBy(category => category.id);

    /// <summary>The group that has an article; null if there is no such article.</summary>
    public static SubCategory? FindGroup(int number)
        => all.SelectMany(category => category.subCategories)
        .FirstOrDefault(group => Array.Exists(group.items, article => article.clientId == number));

    /// <summary>
    /// Whether the article lies in the library. Links lead to the others, too, and what somebody has read stays there. Whoever plays with friends
    /// finds all: in their rooms anything can be chosen, and battles there open no part of the game.
    /// </summary>
    public static bool IsOpen(ArticleInfo article)
        => article.feature == null || !Guidance.isGradual || SocialUtils.player.Knows((FeatureId)article.feature.clientId) || IsRead(article);

    public static bool IsRead(ArticleInfo article) => SocialUtils.player.binDataRaw.Get(ReadKey + article.clientId) != 0;

    public static void SetRead(ArticleInfo article)
    {
        if (!IsRead(article)) SocialUtils.player.binDataRaw.Set(ReadKey + article.clientId, 1);
    }

    /// <summary>Whether the player finds the article, and hasn't read it yet.</summary>
    public static bool IsNew(ArticleInfo article) => IsOpen(article) && !IsRead(article);

    public static int CountUnread(this LibraryCategoryInfo category)
        => category.subCategories.Sum(group => group.items.Count(IsNew));
}
