using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>The matches that somebody has played.</summary>
public static class HistoryListTO
{
    /// <summary>One match, as it is told when it is over.</summary>
    public sealed class HistoryItem
    {
        public int mapId;

        /// <summary>In seconds.</summary>
        public float duration;

        /// <summary>From the first place to the last.</summary>
        public Player[] players = [];

        public sealed class Player
        {
            public long userId;
            public Matching.PlayerSeat playerInfo;
            public int heroClientId;
            public bool win;
            public StatisticValues values;

            /// <summary>How many fighters there were in each second.</summary>
            public IReadOnlyList<int> army = [];

            public bool isMe => userId == LocalProfile.UserId;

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
}
