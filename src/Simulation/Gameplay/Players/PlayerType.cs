namespace VL2.Gameplay;

/// <summary>The players that scripts of maps can refer to.</summary>
public enum PlayerType
{
    /// <summary>The first human player. If there are only computer players, the first of them.</summary>
    Player,

    /// <summary>The first computer player that isn't already meant by Player. If there is none, the second human player.</summary>
    Bot,
    Neutral,
}

internal static class PlayerTypeExt
{
    public static Player FindPlayer(this Battle battle, PlayerType type)
    {
        if (type == PlayerType.Neutral) return battle.players.neutral;
        var players = battle.players.players;
        var person = FindFirst(players, isBot: false) ?? players[0];
        if (type == PlayerType.Player) return person;
        return FindFirst(players, isBot: true, except: person) ?? players[person == players[0] ? 1 : 0];
    }

    private static Player? FindFirst(Player[] players, bool isBot, Player? except = null)
    {
        foreach (var player in players)
            if (player.isBot == isBot && player != except) return player;
        return null;
    }
}
