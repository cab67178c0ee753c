using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Input;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.User;

/// <summary>The function of a key in battles, as a picture or text.</summary>
internal readonly record struct InputActionPicture(PictureId icon, string? words = null)
{
    /// <summary>Whether an action belongs to a feature that is still to come: the cards of events and of artifacts.</summary>
    public static bool IsToCome(InputAction action) => action switch
    {
        InputAction.SelectSlot6 or InputAction.SelectSlot7 => SocialUtils.player.IsToCome(FeatureId.Events),
        InputAction.SelectSlot8 => SocialUtils.player.IsToCome(FeatureId.Gear),
        _ => false,
    };

    /// <summary>The picture for an action, such as the player's card in the slot that the action selects.</summary>
    /// <param name="player">The player of the current battle; null outside battles, where the deck of the leading hero is used.</param>
    public static InputActionPicture Of(InputAction action, Player? player)
    {
        if (Hotkeys.percentActions.Contains(action)) return new(default, $"{Hotkeys.GetPercent(action) * 100:0}%");
        if (Array.IndexOf(Hotkeys.skillActions, action) is >= 0 and var slot) return new(FindCard(player, slot));
        if (Array.IndexOf(Hotkeys.emotionActions, action) is >= 0 and var place)
            return new(FindEmotion(player?.heroInfo ?? HeroesManager.instance.leader, place));
        return new(action switch
        {
            InputAction.UpgradeToNextLevel => "icon/hammer",
            InputAction.ConvertToHouse => "building/valefolk/house-2",
            InputAction.ConvertToTower => "building/valefolk/tower-2",
            InputAction.ConvertToSmithy => "building/valefolk/forge-2",
            InputAction.COOPGift => "icon/parcel",
            InputAction.Menu => "icon/pause",
            InputAction.FastRestart => "icon/restart",
            InputAction.Defeat => "icon/white-flag",
            _ => default,
        });
    }

    /// <summary>The picture of the card in a slot. The slots after the talent contain boosters and an artifact's card.</summary>
    private static PictureId FindCard(Player? player, int slot)
    {
        var card = player != null ? SkillSlotState.FindAll(player).FirstOrDefault(skill => skill?.slot == slot)?.card
            : slot < Deck.Slots ? new PlayerDeck(HeroesManager.instance.leader)[slot]?.info : null;
        return card?.GetIconResource(IconSize.Normal)
            ?? (slot < Deck.Slots ? "icon/card" : Hotkeys.skillActions[slot] == InputAction.SelectSlot8 ? "icon/treasure" : "icon/gingerbread");
    }

    private static PictureId FindEmotion(HeroInfo hero, int place)
        => EmotionSender.GetSlots(hero.clientId, [.. DatabaseManager.GetFiltered<EmotionInfo>().OrderBy(emotion => emotion.clientId)])
            .ElementAtOrDefault(place)?.preView ?? default;
}
