using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;

namespace VL2.User;

// In which colours the player sees the sides of a match.
public sealed partial class Settings
{
    public bool seesNoColors => colorblind is { enabled: true, achromatopsia: true };

    /// <param name="own">The side that the player leads, if any.</param>
    public PlayerColorPalette? GetPlayerPalette(PlayerInfo side, PlayerInfo? own)
    {
        var look = FindLook(side, own);
        var special = seesNoColors ? look.colorblindAchromatopsiaPalette : colorblind.enabled ? look.colorblindPalette : null;
        return special ?? look.palette;
    }

    /// <summary>
    /// The player's own side can look the same wherever it sits. The side that usually looks so then takes over the look of the
    /// player's, so that all still differ.
    /// </summary>
    private PlayerInfo FindLook(PlayerInfo side, PlayerInfo? own)
    {
        if (!useDefaultColorPalette || own == null) return side;
        var usual = DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentPlayer) ?? own;
        return side == own ? usual : side == usual ? own : side;
    }
}
