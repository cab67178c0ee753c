using Server.People;
using VL2.Database.Map;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Plays one campaign battle per session while there are medals to win. The lowest difficulty comes first, on all open maps.</summary>
internal sealed class PlayCampaign : Habit
{
    /// <summary>The next campaign battle that can bring a medal; null if there is none.</summary>
    public static (int map, int medals)? FindNext(Player player)
    {
        var conquests = Conquest.GetAll(player.CreateContext()).ToArray();
        var battles = from difficulty in MapPointsModule.complexityTypes
                      from conquest in conquests
                      from map in conquest.maps
                      where player.person.campaign.stars.GetValueOrDefault(map) < (int)difficulty && conquest.CanFight(map, (int)difficulty)
                      select (map, (int)difficulty);
        return battles.Select(battle => ((int, int)?)battle).FirstOrDefault();
    }

    public override void Follow(Player player)
    {
        if (FindNext(player) is var (map, medals)) player.battles.Conquer(map, medals);
        if (!player.isEvening) return;
        foreach (var conquest in Conquest.GetAll(player.CreateContext()).ToArray())
            player.Take(player.rewards.OfCampaign(conquest.number), Calls.Rewards.OpenCampaignChest,
                new CampaignChestTO { seasonId = conquest.number, id = CampaignChestTO.All });
    }
}
