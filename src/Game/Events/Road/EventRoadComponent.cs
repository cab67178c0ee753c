using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Events.Road;

/// <summary>
/// What comes next on the road of an event, the road itself, and the pass that opens its second side. It lies at the feet of the event's picture.
/// </summary>
internal sealed class EventRoadComponent : EventComponent
{
    private const float RewardSize = 70, NarrowestOffer = 480, GuideWidth = 620;

    private readonly RoadGuideComponent guide = new();
    private readonly PanelComponent board = new(PanelKind.Wood) { padding = (Theme.gap, 10, Theme.gap, 16) };
    private readonly RoadComponent road = new(RewardSize, hasMark: true);
    private readonly RoadOfferComponent pass = new(), passWithLevels = new();

    public EventRoadComponent()
    {
        layout = new LineLayout(true, Theme.smallGap, Stage.Windows.Align.End);
        Add(guide.MaxWidth(GuideWidth).Align(Stage.Windows.Align.Start));
        Add(board).Add(road);
        var offers = Add(new Group { layout = new GridLayout(NarrowestOffer, Theme.smallGap) });
        offers.Add(pass);
        offers.Add(passWithLevels);
    }

    public override void SetInfo(CurrentEvent current)
    {
        var (here, points) = (current.road, current.progress.points);
        var next = here.FindNext(points);
        var forVictory = current.rules.pointsForVictory;
        CargoTO[] ready = [.. here.GetReady()];
        guide.active = (next != null || ready.Length > 0) && current.phase != ChallengePhase.Soon; // a pass can come after all else was taken
        guide.SetInfo(next?.reward, ready, next != null && forVictory > 0 ? next.CountVictories(points, forVictory) : 0, TakeAll);
        if (ready.Length == 0 && next?.to > points && QuestsManager.GetInfo(current.rules.goal) is { } goal)
            guide.Say(goal.description, $"{Localization.Write(points)} / {Localization.Write(next.to)}");
        else if (ready.Length == 0 && next != null && forVictory > 0 && current.rules.pointsForDefeat == forVictory)
            guide.Say("Event|NextBattles", next.CountVictories(points, forVictory));
        else if (ready.Length == 0 && next != null && forVictory == 0) guide.Say("Event|Next", next.to - points);
        board.color = current.color;
        road.SetInfo(here.Show(TakeAll), points);
        pass.SetInfo(Describe(current, current.rules.pass, "Event|Pass"));
        passWithLevels.SetInfo(Describe(current, current.rules.passWithLevels, "Event|PassWithLevels"));

        void TakeAll(WindowComponent source) => new EventRoad(current.number).TakeAll(source);
    }

    private static RoadOffer? Describe(CurrentEvent current, ProductTO? pass, LocalizationKey title)
    {
        if (pass == null) return null;
        var (road, tokens) = (current.road, current.rules.passBuyTokensNow);
        CargoTO?[] things = [.. road.GetAtOnce(pass.levels), SocialUtils.player.challenges.passGift,
            tokens > 0 ? CraftManager.MakeCargo(Type.ChallengeToken, current.number, tokens) : null];
        CargoTO[] atOnce = [.. things.OfType<CargoTO>()];
        var waiting = CraftManager.SumCargo(atOnce);
        return new(title, [CraftManager.MakeCargo(Type.EventPass, current.number, 0), .. waiting], atOnce.Length, pass.price!,
            button => PurchasesManager.Buy(button, pass.id))
        {
            steps = pass.levels,
            morePoints = current.rules.bonusPointsOnWinPass,
            moreTokens = current.rules.passBuyTokens,
            words = atOnce.Length > 0 ? "Event|PassAtOnce" : "Event|PassOpens",
            waiting = waiting,
        };
    }
}
