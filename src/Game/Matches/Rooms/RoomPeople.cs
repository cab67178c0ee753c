using Stage.Texts;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>Queries about the people in a room.</summary>
internal static class RoomPeople
{
    extension(Room room)
    {
        /// <summary>Whether people from other machines are in the room, as players or as spectators.</summary>
        public bool hasOthers => room.slots.Select(slot => slot.user.id).Concat(room.matchingResult.spectators.Select(person => person.id))
            .Any(id => id > 0 && !LocalPlayerIds.IsLocal(id));

        /// <summary>The name of the host, who decides about the match.</summary>
        public string hostName => room.FindName(room.matchingResult.gameOwnerId);

        /// <summary>The host if they only watch; null if they have a seat. A watching host has to be ready, too.</summary>
        public Matching.SpectatorConnectionInfo? watchingHost
            => Array.Find(room.matchingResult.spectators, person => person.id == room.matchingResult.gameOwnerId);

        /// <summary>The other seat of a room of two.</summary>
        public Matching.PlayerConnectionInfo partner => Array.Find(room.slots, slot => slot.user.id != room.userId)!;

        public bool Has(long userId) => Array.Exists(room.slots, slot => slot.owner == userId) || room.IsSpectator(userId);

        /// <summary>The greatest number of players at one machine.</summary>
        public int maxPerMachine => room.people.CountBy(LocalGuestId.GetPerson).Select(machine => machine.Value).DefaultIfEmpty().Max();

        /// <summary>The ids of all people who have a seat or are invited to one.</summary>
        private long[] people => [.. room.slots.Where(slot => !slot.isBot && slot.owner != 0).Select(slot => slot.owner)];

        /// <summary>Whether the player of this seat has to choose another hero before they can be ready.</summary>
        public bool NeedsHero(Matching.PlayerConnectionInfo slot)
            => slot is { isBot: false, user.id: not 0 } && !room.matchingResult.AllowsHero(slot.user.hero.clientId);

        /// <summary>Returns the reason why the players and invited people can't all play on a map; null if they can.</summary>
        public Func<string>? FindObstacle(MapHeader map)
        {
            var places = map.players!.Count(seat => !seat.botOnly);
            if (room.people.Length > places) return () => Localization.Get("Room|TooSmall", places);
            return room.maxPerMachine > map.maxLocalPlayers ? () => Localization.Get("Room|TooSmallHere", map.maxLocalPlayers) : null;
        }

        /// <summary>
        /// How many people can play at this machine, including those who already do; 0 while the first player at this machine is a spectator.
        /// </summary>
        public int CountPlacesHere(MapHeader map) => room.GetSlotIndex(room.userId) < 0 ? 0
            : int.Min(map.maxLocalPlayers, room.slots.Count(slot => slot.isFree || LocalGuestId.GetPerson(slot.user.id) == room.userId));

        /// <summary>The name of a player, a spectator or an invited person.</summary>
        public string FindName(long userId)
            => Array.Find(room.slots, slot => slot.owner == userId) is { } slot ? slot.name
            : PremiumUsernameComponent.GetCaption(Array.Find(room.matchingResult.spectators, person => person.id == userId)?.name);
    }

    extension(Matching.PlayerConnectionInfo slot)
    {
        /// <summary>Whether the player of this seat is at this machine and isn't marked as away.</summary>
        public bool isHere => LocalPlayerIds.IsLocal(slot.user.id) && slot.custom is not { isAway: true };

        /// <summary>Whether nobody has the seat or is invited to it.</summary>
        public bool isFree => slot.owner == 0;

        /// <summary>The name of the player or of the invited person.</summary>
        public string name => PremiumUsernameComponent.GetCaption(slot.user.id != 0 ? slot.user.name : slot.custom?.invitedUsername);

        /// <summary>The id of the player or of the invited person; 0 if there is none.</summary>
        public long owner => slot.user.id != 0 ? slot.user.id : slot.custom?.invitedUserId ?? 0;
    }
}
