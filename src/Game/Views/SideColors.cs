using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Views;

/// <summary>The colours in which the person here sees the sides of a match. They follow the settings at once.</summary>
public static class SideColors
{
    private static Matching.Result? seated;

    /// <summary>The partner whom the person would have in a match of teams: whether it is one can still be chosen.</summary>
    private static PlayerInfo? neighbour;

    /// <summary>The side that the person here leads, in the match that they see or saw last; none at home and in matches of others.</summary>
    public static PlayerInfo? own { get; private set; }

    /// <summary>The side that fights beside the person here, if it is a match of teams.</summary>
    public static PlayerInfo? ally => seated?.mode == Mode.COOP ? neighbour : null;

    private static Settings settings => UsersManager.instance.settings;

    extension(PlayerInfo side)
    {
        /// <summary>The colours of the side as the person here sees them.</summary>
        public PlayerColorPalette? GetPalette() => GetPlayerPalette(side, own, ally);

        /// <summary>Whoever leads that side of the match, if the person here sees one.</summary>
        public Matching.HeroChoice? FindLeader() => Array.Find(seated?.connectedPlayers ?? [], player => player.info.color == side.color)?.user.hero;
    }

    extension(RaceInfo race)
    {
        /// <summary>The colours of the race's units, texts and ranges on a side of the match, as they suit the player's eyes.</summary>
        public PlayerColorPalette.ColorItem GetColors(PlayerInfo side) => side.GetPalette()?.GetItem(race) ?? default;
    }

    /// <summary>From now on the person sees all sides as a player of this match does, whether it runs or is still to come.</summary>
    /// <param name="seat">The seat of the person here; -1 if they only watch.</param>
    public static void SeeFrom(MapHeader map, Matching.Result match, int seat)
    {
        seated = match;
        var place = map.players!.ElementAtOrDefault(seat);
        own = place.player;
        neighbour = map.players!.FirstOrDefault(other => other.player != own && other.team == place.team).player;
    }

    /// <summary>The last match is over: what shows a battle from now on, such as cards, is seen as from its first seat.</summary>
    public static void SeeFromHome()
    {
        seated = null;
        own = null;
        neighbour = null;
    }

    /// <param name="own">The side that the player leads, if any.</param>
    /// <param name="ally">The side of the player's partner in a team.</param>
    public static PlayerColorPalette? GetPlayerPalette(PlayerInfo side, PlayerInfo? own, PlayerInfo? ally = null)
    {
        var look = settings.useDefaultColorPalette ? FindUsualLook(side, own, ally) : side;
        var special = settings.seesNoColors ? look.colorblindAchromatopsiaPalette : settings.colorblind.enabled ? look.colorblindPalette : null;
        return special ?? look.palette;
    }

    /// <summary>
    /// The player's own side can look the same wherever it sits, and so can their partner's. The side that usually looks so then takes over the look
    /// of the other, so that all still differ.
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
