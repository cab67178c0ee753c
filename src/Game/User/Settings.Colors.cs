using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;

namespace VL2.User;

// In which colours the player sees the sides of a match.
public sealed partial class Settings
{
    public bool seesNoColors => colorblind is { enabled: true, achromatopsia: true };

    /// <param name="own">The side that the player leads, if any.</param>
    /// <param name="ally">The side of their partner in a team.</param>
    public PlayerColorPalette? GetPlayerPalette(PlayerInfo side, PlayerInfo? own, PlayerInfo? ally = null)
    {
        var look = useDefaultColorPalette ? FindUsualLook(side, own, ally) : side;
        var special = seesNoColors ? look.colorblindAchromatopsiaPalette : colorblind.enabled ? look.colorblindPalette : null;
        return special ?? look.palette;
    }

    /// <summary>
    /// The player's own side can look the same wherever it sits, and so can their partner's. The side that usually looks so then
    /// takes over the look of the other, so that all still differ.
    /// </summary>
    private static PlayerInfo FindUsualLook(PlayerInfo side, PlayerInfo? own, PlayerInfo? ally)
    {
        if (own == null) return side;
        var usualOwn = DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentPlayer) ?? own;
        var look = Exchange(side, own, usualOwn);
        if (ally == null) return look;
        var allyLook = Exchange(ally, own, usualOwn);
        return Exchange(look, allyLook, DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentAlly) ?? allyLook);
    }

    private static PlayerInfo Exchange(PlayerInfo side, PlayerInfo one, PlayerInfo other)
        => side == one ? other : side == other ? one : side;
}
