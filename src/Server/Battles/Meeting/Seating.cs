using VL2.Database;

namespace Server.Battles.Meeting;

/// <summary>Who sits where on a map.</summary>
internal sealed class Seating(PlayerData[] places, Random chance)
{
    /// <returns>For each of them the place on the map.</returns>
    public int[] Choose(Seeker[] people) => FindFree()[..people.Length];

    /// <summary>Friends fight side by side. All others make the teams as even as can be, and computer players fill them up.</summary>
    /// <inheritdoc cref="Choose"/>
    public int[] ChooseInTeams(Seeker[] people)
    {
        var (seats, teams) = (new int[people.Length], FindFree().GroupBy(seat => places[seat].team).Select(team => new Team(new(team))).ToArray());
        foreach (var party in people.Index().GroupBy(person => person.Item.party)
            .OrderByDescending(party => (party.Count(), party.Sum(person => person.Item.rating))))
        {
            var team = teams.MaxBy(team => (team.free.Count, -team.rating))!;
            foreach (var (index, person) in party)
            {
                seats[index] = team.free.Dequeue();
                team.rating += person.rating;
            }
        }
        return seats;
    }

    private int[] FindFree()
    {
        var free = Enumerable.Range(0, places.Length).Where(i => !places[i].botOnly).ToArray();
        chance.Shuffle(free);
        return free;
    }

    private sealed class Team(Queue<int> free)
    {
        public readonly Queue<int> free = free;
        public int rating;
    }
}
