using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Gameplay.HUD;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Matches with other people, and their connection problems.</summary>
internal static class OnlineMatchScenes
{
    /// <summary>One player has surrendered, one is disconnected, and one has a slow connection.</summary>
    [GalleryScene("battle/others")]
    public static Node Open(Pictures pictures)
        => new MatchWithoutCountdown(pictures, Prepare("tower-isles", "Wanda", "Ёжик Пышноусый 2-й", "Mighty Mushroom O'Hara"), gameplay =>
        {
            var players = gameplay.battle.players.players;
            players[1].status.connectionQuality = ConnectionQuality.Poor;
            players[2].status.hasBeenDisconnected = true;
            players[3].Surrender();
        });

    /// <summary>The tooltip of a player, in a match in which a computer player fills a free seat.</summary>
    [GalleryScene("battle/others-tip")]
    public static Node OpenTip(Pictures pictures)
    {
        var setup = Prepare("tower-isles", "Wanda", "Mighty Hedgehog", "Sander");
        setup.matchingResult.connectedPlayers[3].user.id = -3;
        return new MatchWithoutCountdown(pictures, setup,
            gameplay => gameplay.hud!.Get<PlayersBarComponent>()!.parts.First(part => part.player.userInfo!.name == "Wanda")
            .OnPointerEntered(default));
    }

    /// <summary>Players with a very wide name, and with names in several alphabets.</summary>
    [GalleryScene("battle/long-names")]
    public static Node OpenLongNames(Pictures pictures)
    {
        MatchScenes.Show(pictures, Prepare("tower-isles", "WWWWWWWWWWWWWWWWWWWW", "王小明 שלום नमस्ते", "Щёголь Жужжащий-Шмель"));
        return new SceneBackground();
    }

    /// <summary>The connection to the other players is lost.</summary>
    [GalleryScene("battle/offline")]
    public static Node OpenOffline(Pictures pictures)
        => new MatchWithoutCountdown(pictures, Prepare("two-fords", "Wanda"), gameplay => gameplay.battle.session.OnDisconnected());

    /// <param name="names">The names of the other players, in the order of the map's seats.</param>
    public static BattleSetup Prepare(string map, params string[] names)
    {
        var setup = MatchScenes.Prepare(map);
        (setup.matchingParameters.emulator, setup.matchingParameters.real) = (false, true);
        foreach (var (i, name) in names.Index())
        {
            var other = setup.matchingResult.connectedPlayers[i + 1];
            (other.isBot, other.user.id, other.user.name) = (false, 1000 + i, name);
            (other.user.avatarIndex, other.user.avatarBorderIndex, other.user.customIcon) = (i + 2, i + 2, i + 2);
        }
        return setup;
    }
}
