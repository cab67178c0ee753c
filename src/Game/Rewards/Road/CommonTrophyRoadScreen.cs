using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>A window with a road of rewards. The caller describes the road.</summary>
public sealed class CommonTrophyRoadScreen : Container
{
    private const float Width = 1100, RewardSize = 92, NarrowScreen = 1000;

    private LocalizationKey place, title;
    private Func<Road> find = null!;
    private TextComponent points = null!;
    private ButtonComponent takeAll = null!;

    /// <param name="place">The area of the game that the road belongs to, shown above the title.</param>
    /// <param name="find">Returns the road with the player's current progress.</param>
    public void OnParametersPass(LocalizationKey place, LocalizationKey title, Func<Road> find)
        => (this.place, this.title, this.find) = (place, title, find);

    /// <summary>Selects a reward that can be taken, if there is one.</summary>
    public override WindowObject? GetNavigationDefault() => Get<RoadComponent>()!.FindInChildren<RewardItemComponent>(reward => reward.isReady);

    public override void OnInit()
    {
        base.OnInit();
        BackgroundClicked += () => Hide();
        Get<RoadComponent>()!.Follow(Refresh, CallbackEventType.BinDataChanged, CallbackEventType.ShopChanged);
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Popup(Width,
        ui.Row(
            new BackButtonComponent(),
            ui.Column(ui.Text(place, TextRole.Small).Margin((0, 0, 0, -Theme.gap)), ui.Text(title, TextRole.Heading)).Grow().Align(Align.Center),
            takeAll = ui.Button("Season|TakeAll").Align(Align.Center),
            ui.Image("icon/medal"),
            points = ui.Text(default, TextRole.Number).Align(Align.Center)),
        new RoadComponent(WindowSystem.screen.width < NarrowScreen ? RoadComponent.DefaultRewardSize : RewardSize),
        new RoadOfferComponent());

    private void Refresh()
    {
        var road = find();
        points.SetValue($"{road.reached}/{road.goal}");
        Get<RoadComponent>()!.SetInfo([.. road.steps.Select(HighlightOffer)], road.reached);
        Get<RoadOfferComponent>()!.SetInfo(road.offer);
        takeAll.active = road.steps.Sum(step => step.CountReady(road.reached)) > 1;
        takeAll.SetCallback(() => road.TakeAll(takeAll));
    }

    /// <summary>Makes a press on a locked reward highlight the offer that unlocks it.</summary>
    private RoadComponent.Step HighlightOffer(RoadComponent.Step step) => step with
    {
        rewards = [.. step.rewards.Select(reward => reward with { onLocked = () => Get<RoadOfferComponent>()!.motion.Hop() })],
    };

    /// <param name="reached">The player's points.</param>
    /// <param name="goal">The points that the player should reach next.</param>
    /// <param name="TakeAll">Takes all available rewards, which fly from the given component.</param>
    public sealed record Road(int reached, int goal, RoadComponent.Step[] steps, Action<WindowComponent> TakeAll)
    {
        /// <summary>The offer that unlocks the lower row of rewards; null if the player can't buy it.</summary>
        public RoadOffer? offer { get; init; }
    }
}
