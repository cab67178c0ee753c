/*
 * Shows a chest being opened with made-up contents, without asking a server for them.
 */
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>Chests that open, and what was in them.</summary>
internal static class RevealScenes
{
    [GalleryScene("reveal/chest")]
    public static void Chest() => Open(new DropItemResponseTO { chestId = 11, currencies = [new(Currency.Gold, 12)], cards = [new() { skillId = 1, count = 2 }] });

    private static void Open(params DropItemResponseTO[] drops)
    {
        // Comes first, so that the chest opens for a signed-in player.
        AccountScenes.SignIn();
        ChestsManager.OpenChestCustom(drops);
    }
}
