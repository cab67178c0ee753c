using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Library;

/// <summary>The short lessons that articles offer. They are optional, offline, and grant no rewards.</summary>
public static class ArticleLessons
{
    private static IEnumerable<ArticleInfo> articles
        => LibraryArticles.all.SelectMany(category => category.subCategories).SelectMany(group => group.items)
            .Where(article => article.tryOn is { isOnlyLesson: true });

    /// <summary>Opens an article and starts its lesson, so that the player returns to the article afterwards.</summary>
    public static void Begin(Pictures pictures, ArticleInfo article)
    {
        LibraryLinks.Open(article.clientId);
        Begin(pictures, article.tryOn!);
    }

    public static void Begin(Pictures pictures, MapHeader map)
    {
        var parameters = new OfflineMatchDeck(HeroesManager.instance.leader).ToParameters(map);
        parameters.aiComplexity = AIComplexity.Easy;
        var match = LocalPlayerSeat.Take(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = LocalPlayerIds.UserId });
        MatchLauncher.Enter(pictures, MatchFactory.Create(map, match, parameters));
    }

    /// <returns>The article with the next lesson; null after the last lesson.</returns>
    public static ArticleInfo? FindNext(MapHeader map)
        => articles.Where(article => article.tryOn!.mapId > map.mapId).MinBy(article => article.tryOn!.mapId);
}
