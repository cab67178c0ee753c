using Stage.Drawing;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Library;

/// <summary>The button that starts an article's battle: a short lesson, or a campaign map with easy opponents.</summary>
internal sealed class LibraryRunMapButtonComponent : ButtonComponent
{
    public LibraryRunMapButtonComponent()
    {
        SetText("Library|Try");
        SetIcon("icon/sword");
    }

    public void SetInfo(Pictures pictures, MapHeader map)
    {
        if (map.isOnlyLesson) SetCallback(() => ArticleLessons.Begin(pictures, map));
        else SetCallback(() => Begin(pictures, CampaignBattle.Find(map.mapId, AIComplexity.Easy)!));
    }

    private static void Begin(Pictures pictures, CampaignBattle battle)
    {
        CompletedBeginnerTasks.Forget(battle.map);
        if (CampaignManager.IsOpened(battle.campaign, battle.index)) CampaignManager.Start(pictures, battle);
        else MatchLauncher.Enter(pictures, battle.Prepare(HeroesManager.instance.leader) with { isCampaign = false });
    }
}
