using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>The first defeat of a day isn't all bad: somebody has left a chest for those who lose.</summary>
internal sealed class ComfortComponent : WindowComponent
{
    public const float Height = 52;

    private const float PictureSize = 48;

    private readonly TextComponent text = new();

    public ComfortComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        var gift = GameResourcesManager.Get(AdsManager.GetCargoes(FreeUse.MatchChest)[0]);
        Add(new ImageComponent { picture = gift.GetIcon() }.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
        Add(text.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center)).SetText("Gain|Comfort");
        Add(new FreeUseButtonComponent(FreeUse.MatchChest, () => text.SetText("Gain|Comforted")).MinHeight(Height).Align(Stage.Windows.Align.Center));
        this.MinHeight(Height); // the sheet stays as it is when the button goes
    }
}
