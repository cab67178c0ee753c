/*
 * On each update the door asks the road for a step worth visiting beyond its own side, then shows
 * that step's reward, or turns transparent and disabled if there is none. A press scrolls the road
 * to the step found last.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Stands at an end of a long road, shows what lies behind it, and leads there.</summary>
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
        (layout, padding) = (new LineLayout(true, 0, Align.Center), padding with { left = 4, right = 4 });
        SetIcon(side == NavigationSide.Left ? "icon/left" : "icon/arrow");
        icon.Size(PictureSize / 2, PictureSize / 2);
        Add(reward.Size(PictureSize, PictureSize).Align(Align.Center));
        box.minimum = default;
        this.Size(Width, height).Align(Align.Start);
        // The step is read at the press, not here. It has a value then because Update enables the
        // button only while one is found.
        SetCallback(() => road.Lead(step!.Value));
    }

    /// <summary>The road moves under the finger.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        step = road.FindWorthy(side);
        alpha = step == null ? 0 : 1;
        SetEnabledState(step != null);
        // An unchanged cargo keeps its picture, so the icon is looked up only when another reward
        // comes.
        if (step is not { } index || road.GetReward(index) is not { } cargo || cargo == shown) return;
        shown = cargo;
        reward.picture = GameResourcesManager.Get(cargo).GetIcon();
    }
}
