using VL2.Gameplay;
using VL2.User;

namespace VL2.Database;

public static class PlayerInfoExt
{
    extension(PlayerInfo player)
    {
        /// <summary>Follows the player's settings for colour blindness at once.</summary>
        public PlayerColorPalette? GetPalette()
            => Settings.ChoosePalette(player.palette, player.colorblindPalette, player.colorblindAchromatopsiaPalette);
    }
}
