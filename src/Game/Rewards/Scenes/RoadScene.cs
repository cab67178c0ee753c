using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Gallery.Scenes;

namespace VL2.Rewards.Scenes;

/// <summary>A long and a short road of rewards, each with a second row that must be bought.</summary>
internal sealed class RoadScene : LayoutWindow
{
    private static readonly (GiftType type, int id, int value)[] rewards =
    [
        (GiftType.Gold, 0, 40), (GiftType.Card, 0, 5), (GiftType.Gems, 0, 5), (GiftType.Soul, 0, 5), (GiftType.Chest, 12, 1),
        (GiftType.Gold, 0, 60), (GiftType.Gems, 0, 5),
    ];

    [GalleryScene("components/road")]
    public static void Show() => Open(340);

    [GalleryScene("components/road/begin")]
    public static void ShowBeginning() => Open(0);

    [GalleryScene("components/road/end")]
    public static void ShowEnd() => Open(1500);

    private int reached;

    protected override void BuildLayout(UiBuilder ui)
    {
        var (far, near) = (new RoadComponent(72, hasMark: true), new RoadComponent());
        far.SetInfo(GetSteps(30, isTaken: step => step * 50 + 100 < reached), reached);
        near.SetInfo(GetSteps(5, isTaken: _ => false), reached);
        ui.Page("Gallery|Rewards", ui.Column(ui.Panel(PanelKind.Wood, far), ui.Panel(PanelKind.Wood, near)));
    }

    private static void Open(int reached)
    {
        AccountScenes.SignIn();
        WindowSystem.Show<RoadScene>(scene => scene.reached = reached);
    }

    private static RoadComponent.Step[] GetSteps(int count, Func<int, bool> isTaken) =>
    [
        .. Enumerable.Range(0, count)
        .Select(i => new RoadComponent.Step((i + 1) * 50, GetReward(i, isTaken(i), false), GetReward(i + 4, false, true))),
    ];

    private static RoadComponent.Reward GetReward(int index, bool isTaken, bool isLocked)
    {
        var (type, id, value) = rewards[index % rewards.Length];
        return new([CraftManager.MakeCargo(type, id, value)], isTaken, _ => { }, isLocked);
    }
}
