using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

// Messages about rooms, where people agree on a match.
public static partial class Matching
{
    /// <summary>Tells a client in which room its user is.</summary>
    public sealed class CustomJoined
    {
        /// <summary>The number of the room, by which others can find it.</summary>
        public string roomId = "";
        public long userId;
    }

    /// <summary>The data of a room apart from its future match.</summary>
    public sealed class RoomInfo
    {
        /// <summary>Whether the room is in the public list, so that everybody can join it.</summary>
        public bool isOpen;

        /// <summary>The id of the room's current match; 0 if there is none.</summary>
        public long matchId;

        /// <summary>Whether the room's two friends want to meet their last opponents again.</summary>
        public bool again;

        /// <summary>The ids of the players who won the room's last match.</summary>
        public long[]? winners;
    }

    /// <summary>The state of a seat in a room.</summary>
    public sealed class CustomInfo
    {
        // The invited user for whom this seat is reserved.
        public long invitedUserId;
        public string invitedUsername = "";
        public bool invitedPremiumFlag;
        public int invitedAvatarIndex;
        public int invitedAvatarBorderIndex;

        /// <summary>Whether the user at this seat, or the one invited to it, has to finish a match first.</summary>
        public bool isFighting;

        /// <summary>The milliseconds that the invited user has left to answer. The time stops while they are in a match with rewards.</summary>
        public long invitedTimeLeft;
        public bool isReady;

        /// <summary>Whether the seat is kept for a user who is expected to come back.</summary>
        public bool isAway;

        /// <summary>The difficulty of the computer player at this seat.</summary>
        public AIComplexity complexity;
    }

    /// <summary>A request to change a room. Everything that stays unchanged is null.</summary>
    public sealed class CustomUpdate
    {
        public Map? map;
        public SlotInvite? invite;
        public SlotDrop? drop;
        public SlotSwap? swap;
        public BecomeSpectator? moveToSpectator;
        public BecomePlayer? moveToSlot;

        /// <summary>The look of the match, and its special rules.</summary>
        public BattleStartParameters? specialParameters;
        public bool? useCustomTournamentConfig;
        public bool? isOpen;

        public sealed class Map
        {
            public int mapId;
            public Mode mode;
            public ModType winMode;
        }

        /// <summary>Invites a user to a seat, or assigns a computer player to it.</summary>
        public sealed class SlotInvite
        {
            public int idx;
            public bool isBot;

            /// <summary>The id of the invited user or neighbour (a well-known computer player); 0 for any other computer player.</summary>
            public long invitedUserId;
            public AIComplexity complexity;
        }

        /// <summary>Clears a seat or removes a user.</summary>
        public sealed class SlotDrop
        {
            public int idx;

            /// <summary>The id of the spectator to remove. Spectators have no seat.</summary>
            public long userId;
        }

        public sealed class SlotSwap
        {
            public int idx1;
            public int idx2;
        }

        public sealed class BecomeSpectator
        {
            public long userId;
        }

        public sealed class BecomePlayer
        {
            public long userId;
            public int slotId;
        }
    }
}
