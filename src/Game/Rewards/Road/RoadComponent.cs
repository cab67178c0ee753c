using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// Rewards side by side along a bar that shows how far the player has come. What is reached can be taken. A long road opens at the next reward, and
/// has a button at each end as long as something worth seeing lies behind it.
/// </summary>
public sealed class RoadComponent : WindowComponent
{
    public const float UsualReward = 60;

    private readonly RoadStripComponent strip;
    private readonly RoadDoorComponent before, behind;

    /// <param name="hasMark">Whether a number on the road says where the player stands.</param>
    public RoadComponent(float rewardSize = UsualReward, bool hasMark = false)
    {
        layout = LineLayout.Row(Theme.smallGap);
        strip = new(rewardSize, hasMark);
        before = Add(new RoadDoorComponent(strip, NavigationSide.Left, rewardSize));
        Add(strip.Grow());
        behind = Add(new RoadDoorComponent(strip, NavigationSide.Right, rewardSize));
    }

    /// <param name="steps">The steps of the road. Each takes more than the one before.</param>
    /// <param name="reached">How much the player has.</param>
    /// <param name="start">How much the player had where this road begins.</param>
    public void SetInfo(Step[] steps, int reached, int start = 0) => strip.SetInfo(steps, reached, start);

    /// <summary>Shows doors as long as the road is too long for its place. They keep their room, so nothing moves when they come and go.</summary>
    protected override void ArrangeParts()
    {
        before.active = behind.active = strip.IsLong(size.x);
        base.ArrangeParts();
    }

    /// <param name="goal">How much the step takes.</param>
    /// <param name="rewards">What the player gets. The first reward lies on the road, others below it.</param>
    public readonly record struct Step(int goal, params Reward[] rewards)
    {
        /// <summary>A sign of what begins here. It stands beside the number of the goal.</summary>
        public PictureId sign { get; init; }

        /// <inheritdoc cref="RewardItemComponent.league"/>
        public int league { get; init; }

        /// <summary>What a press on the sign tells.</summary>
        public Func<WindowComponent>? story { get; init; }

        /// <param name="isNext">Whether no other step lies between this one and the player.</param>
        internal void Show(RewardItemComponent item, int number, int reached, bool isNext)
        {
            var reward = rewards[number];
            item.alpha = reward.things is [] ? 0 : 1;
            item.explained = reward.isLocked ? reward.onLocked : null;
            item.league = league;
            if (reward.things is not []) item.SetInfo(reward.things, reward.FindState(reached >= goal, isNext), () => reward.onTake(item));
        }

        /// <summary>How many rewards somebody who has come so far can take here.</summary>
        internal int CountReady(int reached)
            => reached < goal ? 0 : rewards.Count(reward => reward is { things: not [], isTaken: false, isLocked: false });
    }

    /// <param name="things">The first of them is seen on the road. None if nothing lies there.</param>
    /// <param name="onTake">Takes the reward, which flies from the given part.</param>
    /// <param name="isLocked">Whether only those get the reward who have bought something first.</param>
    public readonly record struct Reward(CargoTO[] things, bool isTaken, Action<WindowComponent> onTake, bool isLocked = false)
    {
        /// <summary>Called by a press on a locked reward. It leads the eye to what opens it.</summary>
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

/// <summary>A button at an end of a long road, which shows what lies behind it and leads there.</summary>
internal sealed class RoadDoorComponent : ButtonComponent
{
    private const float Width = 52, PictureSize = 38;

    private readonly RoadStripComponent road;
    private readonly NavigationSide side;
    private readonly ImageComponent reward = new();
    private int? step;
    private CargoTO? shown;

    public RoadDoorComponent(RoadStripComponent road, NavigationSide side, float height)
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

    /// <summary>Looks in each frame what lies behind the edge, since the road moves under the finger.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        step = road.FindWorthy(side);
        alpha = step == null ? 0 : 1;
        SetEnabledState(step != null);
        if (step is not { } index || road.GetReward(index) is not { } cargo || cargo == shown) return;
        shown = cargo;
        reward.picture = GameResourcesManager.Get(cargo).GetIcon();
        purpose = GameResourcesManager.Get(cargo).Tell;
    }
}
