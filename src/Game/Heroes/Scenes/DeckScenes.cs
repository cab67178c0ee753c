using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Gallery.Scenes;

namespace VL2.Heroes;

/// <summary>Where a hero's cards are chosen.</summary>
internal static class DeckScenes
{
    [GalleryScene("screens/deck")]
    public static Node Open(Pictures pictures) => Open(pictures, hero: 1, slot: 0);

    [GalleryScene("screens/deck-talents")]
    public static Node OpenTalents(Pictures pictures) => Open(pictures, hero: 4, PlayerDeck.TalentSlot);

    private static Node Open(Pictures pictures, int hero, int slot)
    {
        DatabaseManager.LoadIfNeeded();
        MenuScenes.SignIn(exp: 5200, heroes: 6, chests: 0);
        WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, HeroesManager.GetInfo(hero)!))!.Get<ChooseDeckComponent>()!.ChooseSlot(slot);
        return new Land();
    }
}
