using KX.Content;
using Stage.Windows;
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
        layout = new LineLayout(false, Theme.smallGap);
        strip = new(rewardSize, hasMark);
        before = Add(new RoadDoorComponent(strip, NavigationSide.Left, rewardSize));
        Add(strip.Grow());
        behind = Add(new RoadDoorComponent(strip, NavigationSide.Right, rewardSize));
    }

    /// <param name="steps">Each wants more than the one before.</param>
    /// <param name="reached">How much the player has.</param>
    /// <param name="start">How much they had where this road begins.</param>
    public void SetInfo(Step[] steps, int reached, int start = 0) => strip.SetInfo(steps, reached, start);

    /// <summary>Doors keep their room as long as the road is too long for its place, so nothing moves when they come and go.</summary>
    protected override void ArrangeParts()
    {
        before.active = behind.active = strip.IsLong(size.x);
        base.ArrangeParts();
    }

    /// <param name="goal">How much it takes.</param>
    /// <param name="rewards">The first lies on the road, others below it.</param>
    public readonly record struct Step(int goal, params Reward[] rewards)
    {
        /// <summary>What begins here, beside the number of the goal.</summary>
        public PictureId sign { get; init; }

        /// <summary>What a press on the sign tells.</summary>
        public Func<WindowComponent>? story { get; init; }

        /// <param name="isNext">Whether no other step lies between this one and the player.</param>
        internal void Show(RewardItemComponent item, int number, int reached, bool isNext)
        {
            var (reward, isReached) = (rewards[number], reached >= goal);
            var state = reward.isTaken ? RewardState.Taken
                : reward.isLocked ? isReached ? RewardState.Offered : RewardState.Locked
                : isReached ? RewardState.Ready : isNext ? RewardState.Next : RewardState.Far;
            item.alpha = reward.cargo == null ? 0 : 1;
            item.more = reward.more ?? [];
            if (reward.cargo != null) item.SetInfo(reward.cargo, state, () => reward.onTake(item));
        }

        /// <summary>What can be taken here by whoever has so much.</summary>
        internal int CountReady(int reached)
            => reached < goal ? 0 : rewards.Count(reward => reward is { cargo: not null, isTaken: false, isLocked: false });
    }

    /// <param name="onTake">Hears the part from which the reward flies.</param>
    /// <param name="isLocked">Only for those who have bought something first.</param>
    public readonly record struct Reward(CargoTO? cargo, bool isTaken, Action<WindowComponent> onTake, bool isLocked = false)
    {
        /// <summary>What comes with it.</summary>
        public CargoTO[]? more { get; init; }
    }
}
