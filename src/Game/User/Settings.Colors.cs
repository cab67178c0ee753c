using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;

namespace VL2.User;

// In which colours the player sees the sides of a match.
public sealed partial class Settings
{
    /// <param name="isMe">Whether the side is the player's own, which can look the same on every map.</param>
    public PlayerColorPalette? GetPlayerPalette(RaceInfo.PlayerColor color, bool isMe = true)
        => (isMe && useDefaultColorPalette ? DatabaseManager.GetSource(GetOwnPalette) : null)
            ?? DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.color == color)?.GetPalette();

    /// <summary>By the settings in force, not by those that the player is just trying out. Without a special palette the usual one serves.</summary>
    internal static PlayerColorPalette? ChoosePalette(PlayerColorPalette? usual, PlayerColorPalette? colorblind, PlayerColorPalette? achromatopsia)
        => UsersManager.instance.settings.colorblind switch
        {
            { enabled: true, achromatopsia: true } => achromatopsia,
            { enabled: true } => colorblind,
            _ => usual,
        } ?? usual;

    private static PlayerColorPalette? GetOwnPalette(DatabaseMap database)
    {
        var battle = database.gameplayDatabaseMap;
        return ChoosePalette(battle.currentPlayerPalette, battle.currentPlayerPaletteColorblind, battle.currentPlayerPaletteColorblindAchromatopsia);
    }
}
