using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

// Messages about rooms, where people agree on a match.
public static partial class Matching
{
    /// <summary>Sent when a user has joined a room.</summary>
    public sealed class CustomJoined
    {
        /// <summary>The number of the room, by which others can find it.</summary>
        public string roomId = "";
        public long userId;
    }

    /// <summary>The data of a room apart from its future match.</summary>
    public sealed class RoomInfo
    {
        /// <summary>
        /// Whether the room is listed and open to everybody. Otherwise only friends, invited users and those who know its number can join.
        /// </summary>
        public bool isOpen;

        /// <summary>The id of the match in which the room's players currently are; 0 if there is none.</summary>
        public long matchId;

        /// <summary>Whether two friends created the room to play again with the players of their last match.</summary>
        public bool again;

        /// <summary>The winners of the room's last match, for users who left it early or joined later.</summary>
        public long[]? winners;
    }

    /// <summary>The state of a seat in a room.</summary>
    public sealed class CustomInfo
    {
        // The user who is invited to this seat. Nobody else can take it meanwhile.
        public long invitedUserId;
        public string invitedUsername = "";
        public bool invitedPremiumFlag;
        public int invitedAvatarIndex;
        public int invitedAvatarBorderIndex;

        /// <summary>
        /// Whether the user at this seat is still in the room's match, or the invited user is in a match with rewards. An invited user sees the
        /// invitation only after that match.
        /// </summary>
        public bool isFighting;

        /// <summary>The milliseconds that the invited user has left to answer. The time stops while they are in a match with rewards.</summary>
        public long invitedTimeLeft;
        public bool isReady;

        /// <summary>Whether the user at this seat has lost the connection. The seat is reserved for a while.</summary>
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

            /// <summary>The id of the user, or of a computer player with a name of their own; 0 for any other computer player.</summary>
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
