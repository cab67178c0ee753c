using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards.Scenes;

/// <summary>What players see who can't pay yet.</summary>
internal static class FinderScenes
{
    [GalleryScene("screens/missing/gold")]
    public static Node ShowGold(Pictures pictures) => Show(pictures, new(gold: 12_500, gems: 0));

    [GalleryScene("screens/missing/several")]
    public static Node ShowSeveral(Pictures pictures) => Show(pictures, new(gold: 20_000, gems: 700, runes: 40));

    [GalleryScene("screens/missing/levels")]
    public static Node ShowLevels(Pictures pictures) => Show(pictures, new(gold: 0, gems: 700), hasGifts: false);

    [GalleryScene("screens/missing/enough")]
    public static Node ShowEnough(Pictures pictures) => Show(pictures, new(gold: 100, gems: 0));

    private static Node Show(Pictures pictures, CostResources price, bool hasGifts = true)
    {
        var menu = MenuScenes.OpenMain(pictures);
        var profile = SocialUtils.player;
        if (hasGifts)
            profile.SetInfo(new()
            {
                updateMask = (long)(ProfileRequestMask.Ads | ProfileRequestMask.Cargoes),
                userId = 1,
                name = profile.userName,
                exp = profile.experience,
                availablePlacement = [new() { name = $"{(int)FreeUse.Gold}", countRemaining = 1, cargoes = [new() { currency = new(Currency.Gold, 25) }] }],
                cargoes = [new()],
            });
        PurchasesManager.ShowPopup(price.ToCostArray(), _ => { });
        return menu;
    }
}
