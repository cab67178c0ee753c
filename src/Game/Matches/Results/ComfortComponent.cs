using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>A match without a chest isn't all bad: somebody has left one for who has lost, or from whom all others have run away.</summary>
internal sealed class ComfortComponent : WindowComponent
{
    public const float Height = 52;

    private const float PictureSize = 48;

    private readonly TextComponent text = new();

    public ComfortComponent(bool isBeaten)
    {
        layout = new LineLayout(false, Theme.smallGap);
        var gift = GameResourcesManager.Get(AdsManager.GetCargoes(FreeUse.MatchChest)[0]);
        Add(new ImageComponent { picture = gift.GetIcon() }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(text.Grow().Align(Align.Stretch, Align.Center)).SetText(isBeaten ? "Gain|Comfort" : "Gain|LeftBehind");
        var take = new FreeUseButtonComponent(FreeUse.MatchChest, () => text.SetText(isBeaten ? "Gain|Comforted" : "Gain|LeftBehind"));
        Add(take.MinHeight(Height).Align(Align.Center));
        this.MinHeight(Height); // the sheet stays as it is when the button goes
    }
}
