using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Shop.Scenes;

namespace VL2.Heroes.Scenes;

/// <summary>Where a hero's cards are chosen and upgraded.</summary>
internal static class DeckScenes
{
    /// <summary>A card that lacks a few copies for its next level.</summary>
    [GalleryScene("screens/deck/cards")]
    public static Node OpenCards(Pictures pictures) => Open(pictures, slot: 0);

    /// <summary>The cards for all slots, after a second press on the selected slot.</summary>
    [GalleryScene("screens/deck/all")]
    public static Node OpenAll(Pictures pictures)
    {
        var land = Open(pictures, slot: 0);
        WindowSystem.Find<ChooseDeckScreen>()!.Get<ChooseDeckCardFilterItem>()!.OnClick();
        return land;
    }

    [GalleryScene("screens/deck/can-grow")]
    public static Node OpenGrowing(Pictures pictures) => Open(pictures, slot: 3);

    [GalleryScene("screens/deck/gold-missing")]
    public static Node OpenWithoutGold(Pictures pictures) => Open(pictures, slot: 3, gold: 12);

    [GalleryScene("screens/deck/top-level")]
    public static Node OpenTopLevel(Pictures pictures) => Open(pictures, slot: 1);

    [GalleryScene("screens/deck/lent")]
    public static Node OpenLent(Pictures pictures) => Open(pictures, slot: 2);

    /// <summary>A card that the player doesn't have.</summary>
    [GalleryScene("screens/deck/missing")]
    public static Node OpenMissing(Pictures pictures) => OpenAt(pictures, slot: 0, card: 5);

    /// <summary>A card with a new effect at its next level.</summary>
    [GalleryScene("screens/deck/learns")]
    public static Node OpenLearning(Pictures pictures) => OpenAt(pictures, slot: 2, card: 41);

    [GalleryScene("screens/deck/talents")]
    public static Node OpenTalents(Pictures pictures) => Open(pictures, Deck.TalentSlot, hero: 4);

    /// <summary>A card of which the market sells copies today.</summary>
    [GalleryScene("screens/deck/on-sale")]
    public static Node OpenOnSale(Pictures pictures)
    {
        var land = Open(pictures, slot: 0);
        ShopScenes.Fill(SocialUtils.player);
        return land;
    }

    /// <summary>A card that is needed for a quest.</summary>
    [GalleryScene("screens/deck/wanted")]
    public static Node OpenWanted(Pictures pictures)
    {
        var land = Open(pictures, slot: 3);
        var card = WindowSystem.Find<ChooseDeckScreen>()!.Get<ChooseDeckComponent>()!.FindInChildren<CardItemComponent>(item => item.isChosen)!.card!;
        SocialUtils.player.quests.SetInfo(new() { quests = [new() { skillId = card.clientId, progress = 7, maxProgress = 10 }] });
        SocialUtils.player.RaiseCallback(CallbackEventType.QuestsChanged);
        return land;
    }

    /// <summary>The cards for a slot that isn't unlocked yet.</summary>
    [GalleryScene("screens/deck/locked")]
    public static Node OpenLocked(Pictures pictures)
    {
        var land = Open(pictures, slot: 0);
        SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Statistics, stat = AccountScenes.Win(3) });
        WindowSystem.Find<ChooseDeckScreen>()!.FindAllInChildren<ChooseDeckCardFilterItem>().ElementAt(3).OnClick();
        return land;
    }

    /// <summary>The deck for matches in which all cards can be used.</summary>
    [GalleryScene("screens/deck/free")]
    public static Node OpenFree(Pictures pictures) => Open(pictures, slot: 0, isFree: true);

    private static Node OpenAt(Pictures pictures, int slot, int card)
    {
        var land = Open(pictures, slot);
        WindowSystem.Find<ChooseDeckScreen>()!.Get<ChooseDeckComponent>()!.Show(DeckCard.Of(SkillsManager.GetSkill(card))!);
        return land;
    }

    private static Node Open(Pictures pictures, int slot, int hero = 1, int gold = 12_345, bool isFree = false)
    {
        AdvancedPlayer.SignIn(gold: gold);
        WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, hero, slot, isFree));
        return new SceneBackground();
    }
}
