using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Lists unopened chests, and unclaimed rewards on the reward roads of the season and the heroes. One press takes them all.</summary>
public sealed class ForgottenRewardsScreen : Container
{
    private const float Width = 760;

    private readonly ListComponent places = new() { template = () => new ForgottenSourceComponent(), layout = LineLayout.Column(Theme.gap) };

    private ButtonComponent takeAll = null!;

    public ForgottenRewardsScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // only the server knows the contents of chests

    public override void OnInit()
    {
        base.OnInit();
        var all = ForgottenRewards.FindAll();
        places.Fill<ForgottenSourceComponent>(all.Length, (place, index) => place.SetInfo(all[index], CollectRewards));
        takeAll.SetCallback(CollectRewards);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Forgotten|Title", TextRole.Heading), ui.Text("Forgotten|Text"), places,
            ui.Centered(takeAll = ui.NextButton("Season|TakeAll")));
        ui.Module(new BackgroundCloseable());
    }

    private void CollectRewards() => ChestsManager.UseAllCargoes(places, _ => Hide());
}

/// <summary>The unclaimed rewards from one source. Equal rewards are added up.</summary>
internal sealed class ForgottenSourceComponent : WindowComponent
{
    private const float SignSize = 40, TitleWidth = 170, RewardSize = 56;

    private readonly ImageComponent sign = new();
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(RewardSize).MinWidth(RewardSize).MinHeight(RewardSize), layout = new FlowLayout(Theme.smallGap),
    };

    public ForgottenSourceComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        Add(title.Width(TitleWidth).Align(Align.Center));
        Add(rewards.Grow().Align(Align.Stretch, Align.Center));
    }

    public void SetInfo(ForgottenRewards place, Action take)
    {
        sign.picture = place.sign;
        title.SetText(place.place);
        var sums = CraftManager.SumCargo(place.rewards);
        rewards.Fill<RewardItemComponent>(sums.Length, (item, index) => item.SetInfo(sums[index], RewardState.Ready, take));
    }
}
