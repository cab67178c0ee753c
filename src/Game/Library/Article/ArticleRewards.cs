using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Library;

/// <summary>What the server gives once to whoever has read an article to its end.</summary>
internal static class ArticleRewards
{
    /// <summary>None if there is nothing, or the player has it already.</summary>
    public static GameResource? Find(ArticleInfo article)
    {
        var name = PlaceOf(article);
        var place = Array.Find(SocialUtils.player.availablePlacement, place => place.name == name);
        return place is { countRemaining: > 0, cargoes: [var cargo, ..] } ? GameResourcesManager.Get(cargo) : null;
    }

    /// <param name="source">Where things fly from.</param>
    public static void Take(ArticleInfo article, WindowComponent source) => new Claim<OpenCampaignCargoResponseTO>(source)
    {
        request = answer => NetworkManager.TakePlacementReward(PlaceOf(article), answer),
        drops = data => data.drops,
    }.Start();

    private static string PlaceOf(ArticleInfo article) => $"{Placements.Article}{article.clientId}";
}
