/*
 * Shows what an event sells, together with the player's balance of event tokens. SetInfo reads the
 * event's rules and progress and fills the list with one ProductComponent per entry of goods; Show
 * turns each server record into a Product whose button buys through PurchasesManager. A pack of
 * nothing but event points gets its own display, which asks ChallengeGraph which rewards those
 * points would bring within reach. SetInfo needs rules.goods to be non-null, which
 * EventShopPage.HasContent checks.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Graphs;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Events.Goods;

/// <summary>The goods of an event, and the player's tokens.</summary>
internal sealed class EventShopComponent : EventComponent
{
    private const float TokenSize = 64, TokensWidth = 620;

    private readonly PanelComponent tokensPanel = new() { layout = LineLayout.Row(Theme.gap), padding = (Theme.gap, 8, Theme.gap, 12) };
    private readonly RewardItemComponent tokens = new(TokenSize);
    private readonly TextComponent words = new() { role = TextRole.Heading, maxLines = 2, bestFit = true };
    private readonly PanelComponent panel = new(PanelKind.Wood) { padding = Theme.gap };
    private readonly ListComponent goods = new() { template = () => new ProductComponent(), layout = new FlowLayout(Theme.gap) };

    public EventShopComponent()
    {
        layout = LineLayout.Column(Theme.smallGap, Align.End);
        Add(tokensPanel.MaxWidth(TokensWidth).Align(Align.Start));
        tokensPanel.Add(tokens.MinHeight(TokenSize).Align(Align.Center));
        tokensPanel.Add(words.Grow().Align(Align.Stretch, Align.Center));
        Add(panel).Add(goods);
    }

    public override void SetInfo(CurrentEvent current)
    {
        var all = current.rules.goods!;
        var (have, forVictory) = (current.progress.tokens, current.rules.tokensForVictory);
        // With a balance of zero the panel still shows if victories pay tokens; it is hidden only
        // when neither number is positive.
        tokensPanel.active = have > 0 || forVictory > 0;
        tokens.SetInfo(CraftManager.MakeCargo(GiftType.ChallengeToken, current.number, have));
        if (current.phase == ChallengePhase.Active) words.SetText("Event|TokensForVictory", have, forVictory);
        else words.SetText("Event|TokensLeft", have);
        panel.color = current.color;
        goods.Fill<ProductComponent>(all.Length, (part, index) => part.SetInfo(Show(all[index], current)));
    }

    private static Product Show(ProductTO goods, CurrentEvent current)
    {
        // The countdown exists only for goods with none left and a positive endSeconds. It is a
        // delegate, so the seconds are asked for at each call and not frozen when the product is
        // built.
        var product = new Product(goods.content!, goods.price!, button => PurchasesManager.BuyForEvent(button, goods.id, current.number))
        {
            oldPrice = goods.oldPrice ?? [], countLeft = goods.left, isSold = goods.isSold, hasEnough = goods.hasEnough,
            secondsUntilMore = goods is { left: 0, endSeconds: > 0 } ? () => SocialUtils.player.challenges.GetSeconds(goods) : null,
        };
        // The list pattern matches only content of exactly one cargo, of type ChallengePoint.
        // Points bundled with a second item keep the ordinary look, as do sold goods and events
        // without a graph, which have no rewards to show above the points.
        if (current.rules.graph == null || goods.isSold || goods.content is not [{ type: (int)GiftType.ChallengePoint } points]) return product;
        return product with
        {
            display = ProductDisplay.Of<EventPointsProductComponent>(part => part.SetInfo(current, points)),
            title = GameResourcesManager.Get(points).GetTitle,
        };
    }
}

/// <summary>
/// Event points for sale. Above them are the rewards that the player could afford only after the purchase, or else the next reward.
/// </summary>
internal sealed class EventPointsProductComponent : WindowComponent
{
    private const float RewardSize = 44, MinWareSize = 110;
    private const int MaxRewards = 3;

    private readonly ProductItemComponent item = new();
    private readonly TextComponent title = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(RewardSize), layout = LineLayout.Row(4, Align.Center),
    };

    public EventPointsProductComponent()
    {
        layout = LineLayout.Column(2, Align.End);
        Add(title);
        Add(rewards);
        Add(item.MinHeight(MinWareSize).Grow());
    }

    public void SetInfo(CurrentEvent current, CargoTO points)
    {
        item.SetInfo(points, isAvailable: true);
        var have = current.progress.points;
        var graph = ChallengeGraph.Of(current);
        var owned = graph.FindAffordable(have);
        // FindAffordable simulates purchases in sequence, so each reward uses up points. Example:
        // a chain costs 40, 60 and 80, the player has 50 and the pack holds 100. With 50 only the
        // first is paid; with 150 the first two are, and the 50 left do not cover the third, so
        // the second remains. Both calls use the same graph object, so that Except can match their
        // nodes.
        var more = graph.FindAffordable(have + CraftManager.GetGiftValue(points)).Except(owned).Take(MaxRewards).ToArray();
        // With unlimited points the search returns each untaken reward that can be reached without
        // a missing pass; the first one not yet affordable is the next goal. If there is none, the
        // array is empty and both title and rewards are hidden.
        var shown = more.Length > 0 ? more : [.. graph.FindAffordable(int.MaxValue).Except(owned).Take(1)];
        title.SetText(more.Length > 0 ? "Event|PaysFor" : "Event|LeadsTo");
        title.active = rewards.active = shown.Length > 0;
        rewards.Fill<RewardItemComponent>(shown.Length,
            (item, index) => item.SetInfo(shown[index].cargo, more.Length > 0 ? RewardState.Shown : RewardState.Far));
    }
}
