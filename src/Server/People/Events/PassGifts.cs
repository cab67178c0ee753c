using static VL2.ServerApi.ChallengesTO;

namespace Server.People;

/// <summary>
/// With each season pass or event pass that players buy, they get the next gift of a series. Once they have all gifts, each pass brings the last one
/// again.
/// </summary>
internal static class PassGifts
{
    public static void AddPassGift(this CallContext context, RewardGrant grant)
    {
        var gifts = context.economy.seasonPass.gifts;
        grant.Add(gifts[Math.Min(context.person.passesBought++, gifts.Length - 1)]);
    }

    public static Product WithGift(this Product pass) => pass with
    {
        Deliver = grant =>
        {
            pass.Deliver(grant);
            grant.context.AddPassGift(grant);
        },
    };

    public static ChallengeStrikeTO Show(CallContext context) => new()
    {
        rewards = [.. from gift in context.economy.seasonPass.gifts.Index()
                      let isTaken = gift.Index < context.person.passesBought
                      select new ChallengeStrikeTO.StrikeRewardTO
                      {
                          cargoes = Cargoes.Of(context, gift.Item, isTaken: isTaken), isCollected = isTaken,
                      }],
    };
}
