using VL2.Gameplay.Modules;
using VL2.Managers;

namespace VL2.Database;

/// <summary>
/// The next battle at a place where troublemakers return again and again. It depends only on the place, the player and how often the player has won
/// there, so that the preview, the battle and the server's check agree.
/// </summary>
/// <param name="victories">How often the player has won there before.</param>
public sealed record CampaignSkirmish(CampaignMapInfo campaign, SkirmishPlace place, int victories, long personId)
{
    /// <summary>The index of the row that determines the difficulty, the map and the hero.</summary>
    private int step => int.Clamp(victories, 0, place.rows.Length - 1);

    /// <summary>Returns the next battle at the place with this number; null if no campaign has such a place.</summary>
    public static CampaignSkirmish? Find(IEnumerable<CampaignMapInfo> campaigns, int number, int victories, long personId)
        => (from campaign in campaigns
            from place in campaign.skirmishes
            where place.number == number
            select new CampaignSkirmish(campaign, place, victories, personId)).FirstOrDefault();

    /// <summary>The index of the campaign's map in whose land the place lies.</summary>
    public int index => campaign.territories.FindOwner(place.position);

    public AIComplexity complexity => place.rows[step].complexity;

    public MapHeader map => Draw(row => row.maps, personId * 2);

    public HeroInfo hero => Draw(row => row.heroes, personId * 2 + 1);

    /// <summary>Picks a map or a hero from the current row: one that hasn't appeared yet, or else the one that appeared longest ago.</summary>
    private T Draw<T>(Func<SkirmishRow, T[]> getChoices, long seed)
    {
        var chance = new RandomGenerator(seed * place.number);
        List<T> met = [];
        foreach (var row in place.rows[..step]) met.Add(PutInOrder(row)[0]);
        var turns = PutInOrder(place.rows[step]);
        return turns[int.Max(0, victories - step) % turns.Length];

        T[] PutInOrder(SkirmishRow row)
        {
            var choices = getChoices(row);
            var first = chance.Next(choices.Length);
            return [.. choices[first..].Concat(choices[..first]).OrderBy(met.LastIndexOf)];
        }
    }
}
