using VL2.Gameplay;
using VL2.Managers;

namespace VL2.Database;

public static class PlayerInfoExt
{
    extension(PlayerInfo player)
    {
        /// <summary>Follows the player's settings at once.</summary>
        public PlayerColorPalette? GetPalette() => UsersManager.instance.settings.GetPlayerPalette(player);
    }
}
