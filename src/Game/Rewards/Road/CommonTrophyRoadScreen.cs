using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>A road of rewards. Whoever opens it says what stands there and how things are taken.</summary>
public sealed class CommonTrophyRoadScreen : Container
{
    private const float Width = 1100, RewardSize = 92, NarrowScreen = 1000;

    private LocalizationKey place, title;
    private Func<Road> find = null!;
    private TextComponent points = null!;
    private ButtonComponent takeAll = null!;

    /// <param name="place">Where the road belongs. It stands above the title.</param>
    /// <param name="find">Describes the road as it is now. It is called again whenever something was taken.</param>
    public void OnParametersPass(LocalizationKey place, LocalizationKey title, Func<Road> find)
        => (this.place, this.title, this.find) = (place, title, find);

    /// <summary>Lets keys and gamepads begin at the next reward.</summary>
    public override WindowObject? GetNavigationDefault() => Get<RoadComponent>()!.FindDown<RewardItemComponent>(reward => reward.isReady);

    public override void OnInit()
    {
        base.OnInit();
        BackgroundClicked += () => Hide();
        Get<RoadComponent>()!.Follow(Refresh, CallbackEventType.BinDataChanged, CallbackEventType.ShopChanged);
    }

    protected override void BuildLayout(Ui ui) => ui.Popup(Width,
        ui.Row(
            new BackButtonComponent(),
            ui.Column(ui.Text(place, TextRole.Small).Margin((0, 0, 0, -Theme.gap)), ui.Text(title, TextRole.Heading)).Grow().Align(Align.Center),
            takeAll = ui.Button("Season|TakeAll").Align(Align.Center),
            ui.Image("icon/medal"),
            points = ui.Text(default, TextRole.Number).Align(Align.Center)),
        new RoadComponent(WindowSystem.screen.width < NarrowScreen ? RoadComponent.UsualReward : RewardSize),
        new RoadOfferComponent());

    private void Refresh()
    {
        var road = find();
        points.SetValue($"{road.reached}/{road.goal}");
        Get<RoadComponent>()!.SetInfo([.. road.steps.Select(LeadOn)], road.reached);
        Get<RoadOfferComponent>()!.SetInfo(road.offer);
        takeAll.active = road.steps.Sum(step => step.CountReady(road.reached)) > 1;
        takeAll.SetCallback(() => road.TakeAll(takeAll));
    }

    /// <summary>Lets a press on a locked reward lead the eye to what opens it.</summary>
    private RoadComponent.Step LeadOn(RoadComponent.Step step) => step with
    {
        rewards = [.. step.rewards.Select(reward => reward with { onLocked = () => Get<RoadOfferComponent>()!.motion.Hop() })],
    };

    /// <param name="reached">How much the player has.</param>
    /// <param name="goal">How much leads to the next reward.</param>
    /// <param name="TakeAll">Takes all rewards that wait. They fly from the given part.</param>
    public sealed record Road(int reached, int goal, RoadComponent.Step[] steps, Action<WindowComponent> TakeAll)
    {
        /// <summary>What opens the rewards below the road, if the player can buy it.</summary>
        public RoadOffer? offer { get; init; }
    }
}
