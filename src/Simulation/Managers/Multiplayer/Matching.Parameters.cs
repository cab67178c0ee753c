using VL2.Gameplay;

namespace VL2.Managers.Multiplayer;

public static partial class Matching
{
    /// <summary>The match that somebody asked for.</summary>
    public sealed class Parameters
    {
        public int mapId;
        public int matcher;

        /// <summary>A match of a server, with other people.</summary>
        public bool real;

        /// <summary>A match on this machine alone.</summary>
        public bool emulator;
        public BattleFlags localBattleFlags;
        public AIComplexity aiComplexity = AIComplexity.Easy;
    }

    /// <summary>Rules of a tournament.</summary>
    public sealed class CustomTournamentConfig
    {
        public int maxGameDurationInSeconds = 360;
        public float winConditionBuildingCountCoefficient = 2;
    }
}
