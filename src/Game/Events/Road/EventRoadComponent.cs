using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Road;

/// <summary>The road of an event, and below it the pass that opens its second side.</summary>
internal sealed class EventRoadComponent : EventComponent
{
    private const float RewardSize = 84;

    private readonly RoadComponent road = new(RewardSize, hasMark: true);
    private readonly RoadOfferComponent offer = new();

    public EventRoadComponent()
    {
        layout = new LineLayout(true, Theme.gap);
        var board = Add(new PanelComponent(PanelKind.Wood) { padding = Theme.gap });
        board.Add(road);
        Add(offer);
    }

    public override void SetInfo(CurrentEvent current)
    {
        road.SetInfo([.. current.rules.steps!.Select((step, index) => new RoadComponent.Step(step.points, [.. GetRewards(current, step, index)]))], current.progress.points);
        offer.SetInfo(current.rules.pass is not { } pass ? null : new RoadOffer(
            "Event|Pass", CraftManager.MakeCargo(ServerApi.Gifts.Type.EventPass, current.number, 0), CountAtOnce(current), pass.price!, button => PurchasesManager.Buy(button, pass.id)));
    }

    private static IEnumerable<RoadComponent.Reward> GetRewards(CurrentEvent current, ChallengesResponseTO.ChallengeItemTO.StepTO step, int index)
    {
        yield return GetReward(current, step.cargoFree, index, withPass: false);
        if (step.cargoPass != null) yield return GetReward(current, step.cargoPass, index, withPass: true);
    }

    private static RoadComponent.Reward GetReward(CurrentEvent current, CargoTO? cargo, int index, bool withPass)
        => new(cargo, EventRoad.IsTaken(current, index, withPass), source => EventRoad.TakeAll(current, source), withPass && !current.progress.hasPass);

    private static int CountAtOnce(CurrentEvent current) => current.rules.steps!.Count(step => step.points <= current.progress.points && step.cargoPass != null);
}
