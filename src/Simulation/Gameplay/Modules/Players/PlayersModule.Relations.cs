using VL2.Database.Map;

namespace VL2.Gameplay.Modules;

/// <summary>The relations between players.</summary>
public sealed partial class PlayersModule
{
    private Mode mode => battle.parameters.common.mode;

    public bool InAlliance(Player? player1, Player? player2)
    {
        if (player1 == null || player2 == null) return false;
        if (player1.info.isNeutral && player2.info.isNeutral) return true;
        return mode == Mode.COOP ? player1.team != Team.None && player1.team == player2.team : player1 == player2;
    }

    /// <param name="player">The player to check.</param>
    /// <param name="playerTo">The player from whose point of view the relation is checked.</param>
    public bool CompareMyRelations(Player? player, Player? playerTo, PlayersFilter filter) => player != null && playerTo != null && filter switch
    {
        PlayersFilter.All => true,
        PlayersFilter.Me => player == playerTo,
        PlayersFilter.AlliesAndMe => InAlliance(player, playerTo),
        PlayersFilter.Allies => player != playerTo && InAlliance(player, playerTo),
        PlayersFilter.Enemies => player != neutral && !InAlliance(player, playerTo),
        PlayersFilter.Neutral => player == neutral,
        PlayersFilter.EnemiesAndNeutral => !InAlliance(player, playerTo),
        PlayersFilter.AllExceptMe => player != playerTo,
        PlayersFilter.AllExceptAllies => player == playerTo || !InAlliance(player, playerTo),
        _ => false,
    };

    /// <summary>The player's partner in a team match, otherwise the neutral player.</summary>
    public Player GetAlly(Player toPlayer) => mode == Mode.COOP ? FindPartner(toPlayer) ?? neutral : neutral;

    /// <summary>The player's partner in a team match, or null if there is none. In a match without teams, the player.</summary>
    public Player? GetFirstAlly(Player toPlayer) => mode switch
    {
        Mode.COOP => FindPartner(toPlayer),
        Mode.FFA => toPlayer,
        _ => null,
    };

    private Player? FindPartner(Player toPlayer) => Array.Find(players, player => player != toPlayer && player.team == toPlayer.team);

    /// <summary>Selects players by their relation to a given player.</summary>
    public enum PlayersFilter : byte
    {
        All,
        Me,
        AlliesAndMe,
        Allies,
        Enemies,
        Neutral,
        EnemiesAndNeutral,
        AllExceptMe,
        AllExceptAllies,
    }
}
