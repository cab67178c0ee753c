using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;

namespace VL2.Rewards.Scenes;

/// <summary>The confirmation of a purchase.</summary>
internal static class PurchaseQuestionScene
{
    [GalleryScene("screens/buy")]
    public static Node Show(Pictures pictures)
    {
        var menu = MenuScenes.OpenMain(pictures);
        PurchaseQuestionComponent.Ask([CraftManager.MakeCargo(GiftType.Chest, 14, 1), CraftManager.MakeCargo(GiftType.Soul, 2, 5)],
            new CostResources(gold: 200, gems: 10).ToCostArray(), _ => { });
        return menu;
    }
}
