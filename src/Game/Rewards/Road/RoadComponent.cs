using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// Rewards side by side along a progress bar. A long road scrolls, and a button on each side leads to important rewards outside the view.
/// </summary>
public sealed class RoadComponent : WindowComponent
{
    public const float DefaultRewardSize = 60;

    private readonly RoadStripComponent strip;
    private readonly RoadScrollButtonComponent before, behind;

    /// <param name="hasMark">Whether a marker with the player's points stands on the road.</param>
    public RoadComponent(float rewardSize = DefaultRewardSize, bool hasMark = false)
    {
        layout = LineLayout.Row(Theme.smallGap);
        strip = new(rewardSize, hasMark);
        before = Add(new RoadScrollButtonComponent(strip, NavigationSide.Left, rewardSize));
        Add(strip.Grow());
        behind = Add(new RoadScrollButtonComponent(strip, NavigationSide.Right, rewardSize));
    }

    /// <param name="steps">The steps in ascending order of points.</param>
    /// <param name="reached">The player's points.</param>
    /// <param name="start">The points at which the road begins.</param>
    public void SetInfo(Step[] steps, int reached, int start = 0) => strip.SetInfo(steps, reached, start);

    /// <summary>
    /// Makes room for both buttons if the road is too long to fit. A button with nothing to show keeps its room, so that the road doesn't move.
    /// </summary>
    protected override void ArrangeParts()
    {
        before.active = behind.active = strip.IsLong(size.x);
        base.ArrangeParts();
    }

    /// <param name="goal">The points at which the player reaches the step.</param>
    /// <param name="rewards">The rewards. The first reward lies on the road, and further rewards lie below it.</param>
    public readonly record struct Step(int goal, params Reward[] rewards)
    {
        /// <summary>An icon beside the points, for example the badge of a league that begins with this step.</summary>
        public PictureId sign { get; init; }

        /// <inheritdoc cref="RewardItemComponent.league"/>
        public int league { get; init; }

        /// <summary>Creates the tooltip of the icon.</summary>
        public Func<WindowComponent>? story { get; init; }

        /// <param name="isNext">Whether this is the next step that the player will reach.</param>
        internal void Show(RewardItemComponent item, int number, int reached, bool isNext)
        {
            var reward = rewards[number];
            item.alpha = reward.things is [] ? 0 : 1;
            item.onExplained = reward.isLocked ? reward.onLocked : null;
            item.league = league;
            if (reward.things is not []) item.SetInfo(reward.things, reward.FindState(reached >= goal, isNext), () => reward.onTake(item));
        }

        /// <summary>The number of rewards that a player with these points can take at this step.</summary>
        internal int CountReady(int reached)
            => reached < goal ? 0 : rewards.Count(reward => reward is { things: not [], isTaken: false, isLocked: false });
    }

    /// <param name="things">The contents; empty if there is no reward.</param>
    /// <param name="onTake">Takes the reward, which flies from the given component.</param>
    /// <param name="isLocked">Whether the reward requires a purchase that the player hasn't made yet.</param>
    public readonly record struct Reward(CargoTO[] things, bool isTaken, Action<WindowComponent> onTake, bool isLocked = false)
    {
        /// <summary>Called when the locked reward is pressed, to highlight the offer that unlocks it.</summary>
        public Action? onLocked { get; init; }

        internal RewardState FindState(bool isReached, bool isNext)
        {
            if (isTaken) return RewardState.Taken;
            if (isLocked) return isReached ? RewardState.Offered : RewardState.Locked;
            if (isReached) return RewardState.Ready;
            return isNext ? RewardState.Next : RewardState.Far;
        }
    }
}

/// <summary>A button beside a long road. It shows an important reward outside the view, and scrolls to it.</summary>
internal sealed class RoadScrollButtonComponent : ButtonComponent
{
    private const float Width = 52, PictureSize = 38;

    private readonly RoadStripComponent road;
    private readonly NavigationSide side;
    private readonly ImageComponent reward = new();
    private int? step;
    private CargoTO? shown;

    public RoadScrollButtonComponent(RoadStripComponent road, NavigationSide side, float height)
    {
        (this.road, this.side) = (road, side);
        layout = LineLayout.Column(0, Align.Center);
        padding = padding with { left = 4, right = 4 };
        SetIcon(side == NavigationSide.Left ? "icon/left" : "icon/arrow");
        icon.Size(PictureSize / 2, PictureSize / 2);
        Add(reward.Size(PictureSize, PictureSize).Align(Align.Center));
        box.minimum = default;
        this.Size(Width, height).Align(Align.Start);
        SetCallback(() => road.Lead(step!.Value));
    }

    /// <summary>Updates the reward in every frame, because the road may be scrolling.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        step = road.FindWorthy(side);
        alpha = step == null ? 0 : 1;
        SetEnabledState(step != null);
        if (step is not { } index || road.GetReward(index) is not { } cargo || cargo == shown) return;
        shown = cargo;
        reward.picture = GameResourcesManager.Get(cargo).GetIcon();
        purpose = GameResourcesManager.Get(cargo).DescribeWithName;
    }
}
