using System.Text.Json.Serialization;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using VL2.User;

namespace VL2.Matches;

/// <summary>One match, as it is told when it is over.</summary>
public sealed class PlayedMatch
{
    public int mapId;
    public Mode mode = Mode.FFA;

    // Milliseconds since 1970, by the clock of the whole world. Pauses don't count, so what lies between them was played.
    public long startBattleTime;
    public long endBattleTime;

    /// <summary>The program that played it.</summary>
    public string clientVersion = "";

    /// <summary>Names its rules and records. By any others the same commands lead to another match.</summary>
    public string exact = "";

    /// <summary>Of a match on this machine: all that it was made from, but without the commands.</summary>
    public MatchScript? script;

    /// <summary>From the first place to the last.</summary>
    public Player[] players = [];

    /// <summary>Whether two of them have fought for the same team.</summary>
    public bool ArePartners(Player one, Player other) => mode == Mode.COOP && one.playerInfo.team == other.playerInfo.team;

    /// <summary>Whether several people have played it at this machine.</summary>
    public bool isShared => players.Count(player => player.isPerson) > 1;

    /// <summary>As the person here saw that side.</summary>
    public PlayerColorPalette? GetPalette(Player side)
    {
        var own = Array.Find(players, player => player.isMe);
        var ally = own == null ? null : Array.Find(players, player => player != own && ArePartners(player, own));
        return UsersManager.instance.settings.GetPlayerPalette(side.FindSide(), own?.FindSide(), ally?.FindSide());
    }

    public float GetSeconds() => (endBattleTime - startBattleTime) / 1000f;

    public sealed class Player
    {
        public long userId;
        public Matching.PlayerSeat playerInfo;
        public int heroClientId;
        public bool win;

        // What a recorded match tells again as it is played.
        [JsonIgnore] public StatisticValues values;

        /// <summary>How many fighters there were in each second.</summary>
        [JsonIgnore] public IReadOnlyList<int> army = [];

        /// <summary>A match of another version can have heroes and colours that this one doesn't know.</summary>
        public bool isKnown => FindHero() is not null && FindSide() is not null;

        public bool isMe => isPerson && PeopleHere.GetPlace(userId) == 0;

        /// <summary>One of those at this machine.</summary>
        public bool isPerson => PeopleHere.IsHere(userId);

        /// <summary>The last second in which there were any.</summary>
        public int GetEnd()
        {
            var second = army.Count - 1;
            while (second >= 0 && army[second] == 0) second--;
            return second;
        }

        public HeroInfo FindHero() => DatabaseManager.GetFilteredFirst<HeroInfo>(hero => hero.clientId == heroClientId)!;

        public PlayerInfo FindSide() => DatabaseManager.GetFilteredFirst<PlayerInfo>(side => side.color == playerInfo.color)!;
    }
}
