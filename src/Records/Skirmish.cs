using VL2.Gameplay.Modules;
using VL2.Managers;

namespace VL2.Database;

/// <summary>
/// The next battle at a place where somebody makes trouble again and again. All of it follows from the person, the place and their victories there,
/// so what they read before the battle, the battle itself and whoever judges it mean the same.
/// </summary>
/// <param name="victories">How often the person has won there before.</param>
public sealed record Skirmish(CampaignMapInfo campaign, SkirmishPlace place, int victories, long personId)
{
    private SkirmishRow row => place.rows[int.Clamp(victories, 0, place.rows.Length - 1)];

    /// <summary>The next battle at the place with this number; none if no campaign has it.</summary>
    public static Skirmish? Find(IEnumerable<CampaignMapInfo> campaigns, int number, int victories, long personId)
        => (from campaign in campaigns
            from place in campaign.skirmishes
            where place.number == number
            select new Skirmish(campaign, place, victories, personId)).FirstOrDefault();

    /// <summary>The number of the campaign's map in whose land it happens.</summary>
    public int index => campaign.zones.FindOwner(place.position);

    public AIComplexity complexity => row.complexity;

    public MapHeader map => Draw(row.maps, personId * 2);

    public HeroInfo hero => Draw(row.heroes, personId * 2 + 1);

    /// <summary>
    /// One of several maps or heroes. Chance says which one comes first; from then on they take turns, so nobody meets the same twice in a row.
    /// </summary>
    private T Draw<T>(T[] choices, long seed)
        => choices[(int)((uint)(new RandomGenerator(seed * place.number).Next(choices.Length) + victories) % choices.Length)];
}
