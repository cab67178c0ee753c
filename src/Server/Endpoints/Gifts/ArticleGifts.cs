using System.Globalization;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Some articles of the library have a small reward at their end.</summary>
public static class ArticleGifts
{
    internal static OpenCampaignCargoResponseTO Take(Turn turn, string number)
    {
        var gift = Array.Find(turn.economy.library.articles, article => article.number.ToString(CultureInfo.InvariantCulture) == number)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "This article gives nothing");
        return new() { drops = [turn.GrantOnce(turn.person.articlesTaken, gift.number, true, gift.reward)] };
    }

    /// <summary>Those that are left.</summary>
    internal static IEnumerable<ProfileResponseTO.PlacementDataTO> Show(Turn turn)
        => from article in turn.economy.library.articles
           where !turn.person.articlesTaken.Contains(article.number)
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{Placements.Article}{article.number}", countRemaining = 1, cargoes = Cargoes.Of(turn, article.reward),
           };
}
