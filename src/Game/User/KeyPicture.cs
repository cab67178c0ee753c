using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Input;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.User;

/// <summary>What a key does in a battle, as a picture or as some signs.</summary>
internal readonly record struct KeyPicture(PictureId icon, string? words = null)
{
    /// <summary>The picture for an action, as the player's leader has it: with their own cards and emotions.</summary>
    public static KeyPicture Of(InputAction action)
    {
        var leader = HeroesManager.instance.leader;
        if (Hotkeys.percentActions.Contains(action)) return new(default, $"{Hotkeys.GetPercent(action) * 100:0}%");
        if (Array.IndexOf(Hotkeys.skillActions, action) is >= 0 and var slot) return new(FindCard(new PlayerDeck(leader), slot));
        if (Array.IndexOf(Hotkeys.emotionActions, action) is >= 0 and var place) return new(FindEmotion(leader, place));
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

    /// <summary>The picture of the card in a slot. Behind the talent lie the gingerbread cards, and the one of an artifact.</summary>
    private static PictureId FindCard(Deck deck, int slot)
        => slot < Deck.Slots ? deck[slot]?.info.GetIconResource(IconSize.Normal) ?? "icon/card"
            : Hotkeys.skillActions[slot] == InputAction.SelectSlot8 ? "icon/treasure" : "icon/gingerbread";

    private static PictureId FindEmotion(HeroInfo leader, int place)
        => OwnEmotion.GetSlots(leader.clientId, [.. DatabaseManager.GetFiltered<EmotionInfo>().OrderBy(emotion => emotion.clientId)])
            .ElementAtOrDefault(place)?.preView ?? default;
}
