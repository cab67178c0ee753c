using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Views;

/// <summary>The colours in which the local player sees the sides of a match.</summary>
public static class SideColors
{
    private static Matching.Result? seated;

    /// <summary>The other side that the map puts into the local player's team. It is an ally only in matches with teams.</summary>
    private static PlayerInfo? neighbour;

    /// <summary>The local player's side in the current match; null if there is no match or the player has no seat in it.</summary>
    public static PlayerInfo? own { get; private set; }

    /// <summary>The ally's side in a match with teams; null if there is none.</summary>
    public static PlayerInfo? ally => seated?.mode == Mode.COOP ? neighbour : null;

    private static Settings settings => UsersManager.instance.settings;

    extension(PlayerInfo side)
    {
        /// <summary>The colours of the side as the local player sees them.</summary>
        public PlayerColorPalette? GetPalette() => GetPlayerPalette(side, own, ally);

        /// <summary>The hero who leads the side in the current match; null if no player has the side.</summary>
        public Matching.HeroChoice? FindLeader() => Array.Find(seated?.connectedPlayers ?? [], player => player.info.color == side.color)?.user.hero;
    }

    extension(RaceInfo race)
    {
        /// <summary>The colours in which the local player sees a race's units, ranges and selections on this side.</summary>
        public PlayerColorPalette.ColorItem GetColors(PlayerInfo side) => side.GetPalette()?.GetItem(race) ?? default;
    }

    /// <summary>Sets the colours of all sides as the local player sees them in this match.</summary>
    /// <param name="seat">The local player's seat; -1 for a spectator.</param>
    public static void SetPerspective(MapHeader map, Matching.Result match, int seat)
    {
        seated = match;
        var place = map.players!.ElementAtOrDefault(seat);
        own = place.player;
        neighbour = map.players!.FirstOrDefault(other => other.player != own && other.team == place.team).player;
    }

    /// <summary>Resets the colours after a match. Until the next match, each side is shown in its own colours, for example on cards.</summary>
    public static void ResetPerspective()
    {
        seated = null;
        own = null;
        neighbour = null;
    }

    /// <param name="own">The player's side; null for none.</param>
    /// <param name="ally">The side of the player's ally; null for none.</param>
    public static PlayerColorPalette? GetPlayerPalette(PlayerInfo side, PlayerInfo? own, PlayerInfo? ally = null)
    {
        var look = settings.useDefaultColorPalette ? FindUsualLook(side, own, ally) : side;
        var special = settings.seesNoColors ? look.colorblindAchromatopsiaPalette : settings.colorblind.enabled ? look.colorblindPalette : null;
        return special ?? look.palette;
    }

    /// <summary>
    /// Returns the side whose colours this side gets when the player and their ally have the same colours in each match. Sides swap their colours for
    /// this, so that all sides stay different.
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
