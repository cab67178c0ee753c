using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Views;

/// <summary>The colours in which the local player sees the sides of a match. They change at once with the settings.</summary>
public static class SideColors
{
    private static Matching.Result? seated;

    /// <summary>The player's potential ally. Whether the match is one with teams can still change.</summary>
    private static PlayerInfo? neighbour;

    /// <summary>The local player's side in the current or last match; null outside of matches and in those of others.</summary>
    public static PlayerInfo? own { get; private set; }

    /// <summary>The ally's side in a match with teams, or null.</summary>
    public static PlayerInfo? ally => seated?.mode == Mode.COOP ? neighbour : null;

    private static Settings settings => UsersManager.instance.settings;

    extension(PlayerInfo side)
    {
        /// <summary>The colours of the side as the local player sees them.</summary>
        public PlayerColorPalette? GetPalette() => GetPlayerPalette(side, own, ally);

        /// <summary>The hero who leads the side in the current match, or null.</summary>
        public Matching.HeroChoice? FindLeader() => Array.Find(seated?.connectedPlayers ?? [], player => player.info.color == side.color)?.user.hero;
    }

    extension(RaceInfo race)
    {
        /// <summary>The colours of the race's units, texts and ranges on a side of the match, as they suit the player's eyes.</summary>
        public PlayerColorPalette.ColorItem GetColors(PlayerInfo side) => side.GetPalette()?.GetItem(race) ?? default;
    }

    /// <summary>Sets the colours of all sides as seen by a player of this match, whether it is running or still to come.</summary>
    /// <param name="seat">The local player's seat; -1 for a spectator.</param>
    public static void SeeFrom(MapHeader map, Matching.Result match, int seat)
    {
        seated = match;
        var place = map.players!.ElementAtOrDefault(seat);
        own = place.player;
        neighbour = map.players!.FirstOrDefault(other => other.player != own && other.team == place.team).player;
    }

    /// <summary>
    /// Resets the colours after the last match. Battles that are shown from now on, for example on cards, are seen from their first seat.
    /// </summary>
    public static void SeeFromHome()
    {
        seated = null;
        own = null;
        neighbour = null;
    }

    /// <param name="own">The player's side, or null.</param>
    /// <param name="ally">The side of the player's ally, or null.</param>
    public static PlayerColorPalette? GetPlayerPalette(PlayerInfo side, PlayerInfo? own, PlayerInfo? ally = null)
    {
        var look = settings.useDefaultColorPalette ? FindUsualLook(side, own, ally) : side;
        var special = settings.seesNoColors ? look.colorblindAchromatopsiaPalette : settings.colorblind.enabled ? look.colorblindPalette : null;
        return special ?? look.palette;
    }

    /// <summary>
    /// The player's own side, and that of their ally, can always have the same colours. The side that usually has these gets those of the other in
    /// exchange, so that all sides stay different.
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
