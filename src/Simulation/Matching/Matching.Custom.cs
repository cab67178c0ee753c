using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

// What is said about rooms, in which people agree on a match among themselves.
public static partial class Matching
{
    /// <summary>Somebody has come into a room.</summary>
    public sealed class CustomJoined
    {
        /// <summary>The number of the room, by which others find it.</summary>
        public string roomId = "";
        public long userId;
    }

    /// <summary>What a room knows besides the match that comes of it.</summary>
    public sealed class RoomInfo
    {
        /// <summary>
        /// Whether everybody finds the room in the list and can come. Otherwise only friends can, the invited, and whoever knows the room's number.
        /// </summary>
        public bool isOpen;

        /// <summary>The match in which its people play; 0 while they are all here.</summary>
        public long matchId;

        /// <summary>Whether two friends get ready in this room for another match with the people of their last one.</summary>
        public bool again;

        /// <summary>Who has won the last match of this room, for those who left before its end or came after it.</summary>
        public long[]? winners;
    }

    /// <summary>What a room knows of a seat.</summary>
    public sealed class CustomInfo
    {
        // The person who is expected on the seat. Nobody else can take it meanwhile.
        public long invitedUserId;
        public string invitedUsername = "";
        public bool invitedPremiumFlag;
        public int invitedAvatarIndex;
        public int invitedAvatarBorderIndex;

        /// <summary>Whether whoever sits or is expected here is in a match. Those who are expected hear of the invitation after it.</summary>
        public bool isFighting;

        /// <summary>How many milliseconds whoever is expected here still has to answer. They stand still while that person is in a match.</summary>
        public long invitedTimeLeft;
        public bool isReady;

        /// <summary>Whether whoever sits here has lost the connection. The seat waits for them for a while.</summary>
        public bool isAway;

        /// <summary>How strong the computer player is who sits there.</summary>
        public AIComplexity complexity;
    }

    /// <summary>What somebody wants to change in a room. All that shall stay as it is, is null.</summary>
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

        /// <summary>Gives a seat to a person, who is asked first, or to a computer player.</summary>
        public sealed class SlotInvite
        {
            public int idx;
            public bool isBot;

            /// <summary>The number of the person, or of a computer player with a name of their own; 0 for any other computer player.</summary>
            public long invitedUserId;
            public AIComplexity complexity;
        }

        /// <summary>Frees a seat, or sends somebody away.</summary>
        public sealed class SlotDrop
        {
            public int idx;

            /// <summary>Set instead of the seat for somebody who only watches, and so has none.</summary>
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
