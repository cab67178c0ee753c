using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.MerchantsShopResponseDataTO;

namespace Server.Endpoints;

/// <summary>The merchants who are in the village now. Each has a number of his own.</summary>
public static class MerchantCalls
{
    /// <summary>He who comes with his cart every week.</summary>
    private const int Carter = 1;

    public static MerchantsShopResponseDataTO Get(Turn turn)
    {
        ChallengeItemTO.PackCategoryTO.PackTO[] packs = [.. new MerchantShelf().GetProducts(turn).Select(product => Show(turn, product))];
        return new() { items = [.. packs.Length == 0 ? [] : (ChallengeItemTO[])[ShowCart(turn, packs)], .. ReelsCalls.GetAll(turn)] };
    }

    private static ChallengeItemTO ShowCart(Turn turn, ChallengeItemTO.PackCategoryTO.PackTO[] packs)
    {
        var end = turn.economy.merchant.GetEnd(turn.person.merchant.number);
        return new() { id = Carter, categories = [new() { clientId = Carter, endSeconds = Calendar.GetSecondsUntil(end, turn.now), items = packs }] };
    }

    private static ChallengeItemTO.PackCategoryTO.PackTO Show(Turn turn, Product product) => new()
    {
        clientId = product.clientId,
        fairId = (int)product.id,
        priceGems = product.price.CountOf<Gems>(),
        priceGold = product.price.CountOf<Gold>(),
        priceGemsOld = product.oldPrice?.CountOf<Gems>() ?? 0,
        priceGoldOld = product.oldPrice?.CountOf<Gold>() ?? 0,
        count = product.isSold ? 0 : 1,
        items = product.reward == null ? [] : Cargoes.Of(turn.economy, product.reward),
    };
}
