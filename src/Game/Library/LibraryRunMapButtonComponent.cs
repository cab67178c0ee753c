using Stage.Drawing;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Library;

/// <summary>
/// Lets players try at once what they have just read: in a short lesson, or on a map of the campaign, against easy opponents. Where the way doesn't
/// lead yet, that is a battle like any other on this machine.
/// </summary>
internal sealed class LibraryRunMapButtonComponent : ButtonComponent
{
    private const AIComplexity Complexity = AIComplexity.Easy;

    public LibraryRunMapButtonComponent()
    {
        SetText("Library|Try");
        SetIcon("icon/sword");
    }

    public void SetInfo(Pictures pictures, MapHeader map)
    {
        if (map.isOnlyLesson) SetCallback(() => Lessons.Begin(pictures, map));
        else SetCampaign(pictures, map);
    }

    private void SetCampaign(Pictures pictures, MapHeader map)
    {
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First(group => group.FindIndex(map.mapId) >= 0);
        var index = campaign.FindIndex(map.mapId);
        SetCallback(() =>
        {
            KnowHow.Forget(map);
            if (CampaignManager.IsOpened(campaign, index)) CampaignManager.StartMap(pictures, campaign, index, Complexity);
            else
                MatchDoor.Enter(pictures,
                    new CampaignBattle(campaign, index, Complexity).Prepare(HeroesManager.instance.leader) with { isCampaign = false });
        });
    }
}
