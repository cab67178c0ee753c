using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Battles;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Events.Road;

/// <summary>The road of an event with its next reward, the chest that victories fill, and offers of passes and steps.</summary>
internal sealed class EventRoadComponent : EventComponent
{
    private const float RewardSize = 70, MinOfferWidth = 480, GuideWidth = 620;

    private readonly RoadGuideComponent guide = new();
    private readonly EventChestComponent chest = new();

    /// <summary>The row above the road. It is hidden while it is empty, because it would still need space.</summary>
    private readonly Group next = new() { layout = LineLayout.Row(Theme.gap) };

    private readonly PanelComponent panel = new(PanelKind.Wood) { padding = (Theme.gap, 10, Theme.gap, 16) };
    private readonly RoadComponent road = new(RewardSize, hasMark: true);
    private readonly ListComponent offers = new()
    {
        template = () => new RoadOfferComponent(), layout = new GridLayout(MinOfferWidth, Theme.smallGap),
    };

    public EventRoadComponent()
    {
        layout = LineLayout.Column(Theme.smallGap, Align.End);
        Add(next).Add(guide.MaxWidth(GuideWidth).Align(Align.End));
        next.Add(chest.Align(Align.End));
        Add(panel).Add(road);
        Add(offers);
    }

    public override void SetInfo(CurrentEvent current)
    {
        ShowNext(current);
        chest.SetInfo(current);
        next.active = guide.active || chest.active;
        panel.color = current.color;
        road.SetInfo(current.road.Show(source => TakeAll(current, source), () => offers.GetItem<RoadOfferComponent>(0).motion.Hop()),
            current.progress.points);
        var rules = current.rules;
        // A missing offer keeps its index, so that a second press of the same button doesn't buy the next offer.
        RoadOffer?[] all =
        [
            Describe(current, rules.pass, "Event|Pass"), Describe(current, rules.passWithLevels, "Event|PassWithLevels"),
            .. ((ProductTO?[])[FindPersonal(current), rules.stepsAhead, .. rules.stepPacks ?? []]).Select(steps => DescribeSteps(current, steps)),
            OwnedEventPassReminder.Describe(current),
        ];
        offers.Fill<RoadOfferComponent>(all.Length, (offer, index) => offer.SetInfo(all[index]));
    }

    /// <summary>The player's personal offer with points for this event; null if there is none.</summary>
    private static ProductTO? FindPersonal(CurrentEvent current)
        => OffersManager.all.Select(offer => offer.next!.product).FirstOrDefault(product => Array.Exists(product.content!,
            thing => thing.type == (int)GiftType.ChallengePoint && CraftManager.GetGiftId(thing) == current.number));

    private static void TakeAll(CurrentEvent current, WindowComponent source) => new EventRoad(current.number).TakeAll(source);

    /// <summary>Shows the rewards that can be taken, or else how to get the next one.</summary>
    private void ShowNext(CurrentEvent current)
    {
        var points = current.progress.points;
        var rules = current.rules;
        var next = current.road.FindNext(points);
        var victories = next != null && rules.pointsForVictory > 0 ? new EventHeroes(current).CountVictories(next) : 0;
        CargoTO[] ready = [.. current.road.GetReady()];
        guide.active = current.phase switch
        {
            ChallengePhase.Soon => false,
            ChallengePhase.Active => next != null || ready.Length > 0, // when all free rewards are taken, some of the pass can still be available
            _ => ready.Length > 0, // after the event, battles earn no points for the next reward
        };
        guide.SetInfo(next?.reward, ready, victories, source => TakeAll(current, source));
        if (ready.Length > 0 || next == null) return;
        if (next.to > points && QuestsManager.GetInfo(rules.goal) is { } goal)
            guide.Say(goal.description, QuestText.WriteProgress(points, next.to));
        else if (rules.pointsForVictory == 0) guide.Say("Event|Next", next.to - points);
        else if (rules.pointsForDefeat == rules.pointsForVictory) guide.Say("Event|NextBattles", victories);
    }

    private static RoadOffer? Describe(CurrentEvent current, ProductTO? pass, LocalizationKey title)
    {
        if (pass == null) return null;
        var atOnce = current.road.GetAtOnce(pass.levels).ToList();
        if (SocialUtils.player.challenges.passGift is { } gift) atOnce.Add(gift);
        if (current.rules.passBuyTokensNow is > 0 and var tokens) atOnce.Add(CraftManager.MakeCargo(GiftType.ChallengeToken, current.number, tokens));
        var waiting = CraftManager.SumCargo(atOnce);
        return new(title, [CraftManager.MakeCargo(GiftType.EventPass, current.number, 0), .. waiting], atOnce.Count, pass.price!,
            button => PurchasesManager.Buy(button, pass.id))
        {
            steps = pass.levels,
            oldPrice = pass.oldPrice,
            morePoints = current.morePointsWithPass,
            moreTokens = current.moreTokensWithPass,
            words = atOnce.Count > 0 ? "Event|PassAtOnce" : "Event|PassOpens",
            waiting = waiting,
        };
    }

    /// <summary>An offer of one or more steps on the road, without a pass.</summary>
    private static RoadOffer? DescribeSteps(CurrentEvent current, ProductTO? steps)
    {
        if (steps == null) return null;
        CargoTO[] waiting = [.. current.road.GetNext(steps.levels), .. steps.content!.Where(thing => thing.type != (int)GiftType.ChallengePoint)];
        return new("Event|StepsAhead", steps.content!, waiting.Length, steps.price!, button => PurchasesManager.Buy(button, steps.id))
        {
            steps = steps.levels, oldPrice = steps.oldPrice, words = "Event|StepsBring", waiting = CraftManager.SumCargo(waiting),
        };
    }
}
