using VL2.Gameplay.Host;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    public sealed class Results(ILocalPlayers localPlayers, bool isMultiplayer)
    {
        public readonly bool isMultiplayer = isMultiplayer;
        public LocalStatus localStatus;
        public DefeatStatus defeatStatus;

        /// <summary>The statistics of each player, in the order of the seats.</summary>
        public List<PlayerStatistic> matchStatistic = [];

        // Times of the match's clock. The end is 0 as long as the match continues for the local players.
        public long startBattleTime;
        public long endBattleTime;

        /// <summary>The result for the local player. In a multiplayer match it is calculated from the statistics of all players.</summary>
        public LocalStatus localPlayerStatus
        {
            get => isMultiplayer ? CalculateLocalStatus() : localStatus;
            set
            {
                if (FindLocalStatistic() is { } own) own.winner = value == LocalStatus.Victory;
                localStatus = isMultiplayer ? CalculateLocalStatus() : value;
            }
        }

        private LocalStatus CalculateLocalStatus()
        {
            if (FindLocalStatistic() is { winner: true }) return LocalStatus.Victory;
            return matchStatistic.Exists(statistic => statistic.winner) ? LocalStatus.Defeat : LocalStatus.Draw;
        }

        private PlayerStatistic? FindLocalStatistic() => matchStatistic.Find(statistic => localPlayers.IsLocalUser(statistic.userId));

        public enum LocalStatus : byte
        {
            None,
            Victory,
            Defeat,
            Draw,
        }

        public enum DefeatStatus : byte
        {
            None,
            Lose,
            Surrender,
            Disconnect,
        }
    }
}
