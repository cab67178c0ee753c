using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Shop.Scenes;

/// <summary>The wheel of the day, before the first turn, after some turns, and after the last one.</summary>
internal static class RouletteScenes
{
    private static readonly (int percent, GiftType type, int id, int count)[] fields =
    [
        (24, GiftType.Gold, 0, 15), (2, GiftType.Chest, 12, 1), (20, GiftType.Card, 0, 1), (8, GiftType.Gold, 0, 50),
        (12, GiftType.Runes, 0, 2), (14, GiftType.Soul, 0, 1), (4, GiftType.Gems, 0, 2), (16, GiftType.Gold, 0, 25),
    ];

    [GalleryScene("screens/roulette")]
    public static Node Open(Pictures pictures) => Open(pictures, gems: 0);

    [GalleryScene("screens/roulette/drawn")]
    public static Node OpenDrawn(Pictures pictures) => Open(pictures, gems: 2, 0, 3);

    [GalleryScene("screens/roulette/last")]
    public static Node OpenLast(Pictures pictures) => Open(pictures, gems: null, 0, 3, 2, 0);

    /// <param name="gems">The price of the next turn; null if no turns are left.</param>
    public static void Describe(int? gems, params int[] drawn) => SocialUtils.player.SetRoulette(new()
    {
        cargoes = [.. fields.Select(field => CraftManager.MakeCargo(field.type, field.id, field.count))],
        chances = [.. fields.Select(field => field.percent / 100f)],
        drawn = drawn,
        nextPrice = gems == null ? null : new CostResources(gold: 0, gems.Value).ToCostArray(),
    });

    private static Node Open(Pictures pictures, int? gems, params int[] drawn)
    {
        var land = ShopScenes.Open(pictures);
        Describe(gems, drawn);
        WindowSystem.Show<RouletteScreen>();
        return land;
    }
}
