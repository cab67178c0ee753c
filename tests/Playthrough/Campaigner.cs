using Desktop;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Matches;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>
/// Goes from home into the campaign, and wins land there until the first chest opens. Between two victories the person lets themselves be beaten, and is
/// back in the battle after one press.
/// </summary>
internal static class Campaigner
{
    private const int MostBattles = 12;

    public static void Play()
    {
        Guidance.isWanted = false;
        using var game = new GameLoop(new());
        var person = new Person(game);
        person.EnterGame();
        person.Click<CampaignDoorComponent>("the way to the campaign", _ => true);
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        for (var battles = 0; new CampaignSeason(campaign).readyChests == 0; battles++)
        {
            if (battles == MostBattles) throw new InvalidOperationException($"{battles} battles should open a chest");
            var next = NextMap.Find(campaign)!;
            person.Press(Localization.Get(next.map.GetTitle()));
            person.Press(Localization.Get("Campaign|Go"));
            if (battles == 1) Lose(person);
            Win(person);
            person.Press(Localization.Get("Campaign|GoOn"));
            person.WaitUntil("the land was there", () => WindowSystem.Current is CampaignScreen { state: WindowState.Shown });
            person.Wait(5); // it grows
        }
        person.Click<ButtonComponent>("the way to the chests", button => button.icon.picture == "icon/star");
        person.Click<RewardItemComponent>("the first chest", _ => true);
        person.WaitUntil("the chest opened", () => WindowSystem.Current is OpenChestScreen);
        while (WindowSystem.Current is OpenChestScreen)
        {
            person.Drag(WindowSystem.screen.center, WindowSystem.screen.center);
            person.Wait(1);
            if (Offers("Reveal|Take")) person.Press(Localization.Get("Reveal|Take"));
        }
        person.WaitUntil("the chest was taken", () => new CampaignSeason(campaign).readyChests == 0);
        Console.WriteLine($"{SocialUtils.player.binData.campaign.GetSeason(campaign.groupId)!.stars} stars and a chest");
    }

    private static bool Offers(string caption)
        => WindowSystem.Current?.FindDown<ButtonComponent>(button => button.isActiveInTree && button.label.text == Localization.Get(caption)) != null;

    private static void Lose(Person person)
    {
        var match = person.WaitForBattle();
        match.battle.players.firstLocalPlayer!.Surrender();
        person.Press(Localization.Get("Campaign|WithHelp"));
        person.WaitUntil("the old battle was gone", () => WindowSystem.Find<GameplayScreen>()?.gameplay != match);
    }

    private static void Win(Person person)
    {
        while (true)
        {
            var match = person.WaitForBattle();
            var conqueror = person.Lead(match);
            person.Fight(() =>
            {
                if (!match.battle.isQuitCalled) conqueror.Play();
            });
            Console.WriteLine($"{match.battle.mapHeader.name}: {match.battle.results.localPlayerStatus} after {match.battle.time.GetBattleTime():0} seconds");
            if (match.battle.results.localPlayerStatus == LocalStatus.Victory) return;
            person.Press(Localization.Get("Match|Again"));
            person.WaitUntil("the old battle was gone", () => WindowSystem.Find<GameplayScreen>()?.gameplay != match);
        }
    }
}
