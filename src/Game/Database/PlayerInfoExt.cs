using VL2.Gameplay;
using VL2.Matches;
using VL2.User;

namespace VL2.Database;

public static class PlayerInfoExt
{
    extension(PlayerInfo player)
    {
        /// <summary>As the person here sees that side. It follows their settings at once.</summary>
        public PlayerColorPalette? GetPalette()
            => UsersManager.instance.settings.GetPlayerPalette(player, MatchesManager.instance.side, MatchesManager.instance.ally);
    }
}
