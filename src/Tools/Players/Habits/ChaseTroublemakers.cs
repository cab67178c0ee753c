using Server.People;
using VL2.Database;

namespace Tools.Players.Habits;

/// <summary>Fights troublemakers when the campaign has no more medals to win. The troublemakers beaten least often come first.</summary>
internal sealed class ChaseTroublemakers : Habit
{
    /// <summary>The next troublemaker to fight; null if there is none, or if the campaign still has medals to win.</summary>
    public static CampaignSkirmish? FindNext(Player player)
    {
        if (PlayCampaign.FindNext(player) != null) return null;
        var victories = player.person.campaign.skirmishes;
        return (from conquest in Conquest.GetAll(player.CreateContext())
                from place in conquest.skirmishes
                let won = victories.GetValueOrDefault(place)
                where conquest.CanFightSkirmish(place, won)
                orderby won
                select CampaignSkirmish.Find(Conquest.GetAll(player.server), place, won, player.person.id)).FirstOrDefault();
    }

    public override void Follow(Player player)
    {
        if (FindNext(player) is { } skirmish) player.battles.Fight(skirmish);
    }
}
