using Stage.Texts;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>Finds out who is where in a room.</summary>
internal static class RoomPeople
{
    extension(Room room)
    {
        /// <summary>Whether somebody is there who doesn't play at this machine.</summary>
        public bool hasOthers => room.slots.Select(slot => slot.user.id).Concat(room.matchingResult.spectators.Select(person => person.id))
            .Any(id => id > 0 && !PeopleHere.IsHere(id));

        /// <summary>The name of the host, who chooses what is played.</summary>
        public string hostName => room.FindName(room.matchingResult.gameOwnerId);

        /// <summary>The host, if they only watch. They too have to be ready.</summary>
        public Matching.SpectatorConnectionInfo? watchingHost
            => Array.Find(room.matchingResult.spectators, person => person.id == room.matchingResult.gameOwnerId);

        /// <summary>The other seat of a room of two.</summary>
        public Matching.PlayerConnectionInfo partner => Array.Find(room.slots, slot => slot.user.id != room.userId)!;

        public bool Has(long userId) => Array.Exists(room.slots, slot => slot.owner == userId) || room.IsSpectator(userId);

        /// <summary>How many people play together at one machine, where they are most.</summary>
        public int mostAtMachine => room.people.CountBy(GuestId.GetPerson).Select(machine => machine.Value).DefaultIfEmpty().Max();

        /// <summary>The people who sit or are expected there, by their numbers.</summary>
        private long[] people => [.. room.slots.Where(slot => !slot.isBot && slot.owner != 0).Select(slot => slot.owner)];

        /// <summary>Whether whoever sits there needs another hero before they can be ready.</summary>
        public bool NeedsHero(Matching.PlayerConnectionInfo slot)
            => slot is { isBot: false, user.id: not 0 } && !room.matchingResult.AllowsHero(slot.user.hero.clientId);

        /// <summary>Why a map has no place for all who sit or are expected there; null if it has.</summary>
        public Func<string>? FindObstacle(MapHeader map)
        {
            var places = map.players!.Count(place => !place.botOnly);
            if (room.people.Length > places) return () => Localization.Get("Room|TooSmall", places);
            return room.mostAtMachine > map.placesAtMachine ? () => Localization.Get("Room|TooSmallHere", map.placesAtMachine) : null;
        }

        /// <summary>How many people can play at this machine, with those who already do; 0 while its first person only watches.</summary>
        public int CountPlacesHere(MapHeader map) => room.GetSlotIndex(room.userId) < 0 ? 0
            : int.Min(map.placesAtMachine, room.slots.Count(slot => slot.isFree || GuestId.GetPerson(slot.user.id) == room.userId));

        /// <summary>The name of somebody who plays, watches or is expected.</summary>
        public string FindName(long userId)
            => Array.Find(room.slots, slot => slot.owner == userId) is { } slot ? slot.name
            : PremiumUsernameComponent.GetCaption(Array.Find(room.matchingResult.spectators, person => person.id == userId)?.name);
    }

    extension(Matching.PlayerConnectionInfo slot)
    {
        /// <summary>
        /// Whether somebody sits there who plays at this machine. Of guests who are away it may know nothing: they sat beside another game.
        /// </summary>
        public bool isHere => PeopleHere.IsHere(slot.user.id) && slot.custom is not { isAway: true };

        /// <summary>Whether nobody has the seat, or is expected there.</summary>
        public bool isFree => slot.owner == 0;

        /// <summary>The name of whoever sits or is expected there.</summary>
        public string name => PremiumUsernameComponent.GetCaption(slot.user.id != 0 ? slot.user.name : slot.custom?.invitedUsername);

        /// <summary>The number of whoever sits or is expected there; 0 if nobody does.</summary>
        public long owner => slot.user.id != 0 ? slot.user.id : slot.custom?.invitedUserId ?? 0;
    }
}
