using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Events.Goods;

/// <summary>The page with the goods that an event sells.</summary>
internal sealed class EventShopPage() : EventPage(50, "Event|Goods", "icon/stall")
{
    public override bool HasContent(CurrentEvent current) => current.rules.goods is [_, ..] && current.phase != ChallengePhase.Soon;

    public override EventComponent Open() => new EventShopComponent();

    /// <summary>The number of goods that the player can buy with tokens only.</summary>
    public override int CountReady(CurrentEvent current) => current.rules.goods!.Count(goods
        => !goods.isSold && Array.TrueForAll(goods.price!, part => part.eventTokens is { } tokens && tokens.count <= current.progress.tokens));

    public override bool HasNews(CurrentEvent current) => SocialUtils.player.binDataRaw.Get(KeyOf(current)) != current.progress.seasonId;

    public override void SetSeen(CurrentEvent current) => SocialUtils.player.binDataRaw.Set(KeyOf(current), current.progress.seasonId);

    private static string KeyOf(CurrentEvent current) => $"Events.Goods.{current.number}";
}
