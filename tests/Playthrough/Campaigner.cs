using Desktop;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Films;
using VL2.Heroes;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>
/// Starts the game for the first time, learns what three battles teach, and wins land until the first chest opens. Between two victories the person
/// leaves a battle, and comes back to it. Then they meet others, with one more card each time.
/// </summary>
internal static class Campaigner
{
    private const int MostBattles = 12;

    public static void Play()
    {
        using var game = new GameLoop(new());
        var person = new Person(game);
        person.EnterGame();
        Win(person);
        person.Press(Localization.Get("Campaign|GoOn"));
        person.WaitUntil("a film began", () => WindowSystem.Current is FullscreenVideoScreen { state: WindowState.Shown });
        Person.PressKey("space");
        person.Press(Localization.Get("Film|Skip"));
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        for (var battles = 1; new CampaignSeason(campaign).readyChests == 0; battles++)
        {
            if (battles == MostBattles) throw new InvalidOperationException($"{battles} battles should open a chest");
            var next = NextMap.Find(campaign)!;
            person.Press(Localization.Get(next.map.GetTitle()));
            person.Press(Localization.Get("Campaign|Go"));
            if (!next.map.tutorial) person.Press(Localization.Get("Deck|TakeAlong"));
            if (battles == 1) Leave(person);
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
        MeetOthers(person);
        Console.WriteLine($"{SocialUtils.player.binData.campaign.GetSeason(campaign.groupId)!.stars} stars and a chest");
    }

    private static void MeetOthers(Person person)
    {
        while (WindowSystem.Current is not MainScreen) person.Click<BackButtonComponent>("the way home", _ => true);
        person.followsClock = true;
        while (!WindowSystem.IsOpen<NewCardScreen>())
            if (Offers("Reveal|Take")) person.Press(Localization.Get("Reveal|Take"));
            else if (Offers("Common|Later")) person.Press(Localization.Get("Common|Later"));
            else person.ChooseSurprise();
        person.Press(Localization.Get("Deck|TakeAlong"));
        var match = person.WaitForBattle();
        Console.WriteLine($"{match.battle.mapHeader.name} against others, with {match.actor!.heroInfo!.skills!.Count(card => card != null)} cards");
    }

    private static bool Offers(string caption)
        => WindowSystem.Current?.FindDown<ButtonComponent>(button => button.isActiveInTree && button.label.text == Localization.Get(caption)) != null;

    /// <summary>Leaves the battle, and comes back into it over the land.</summary>
    private static void Leave(Person person)
    {
        var match = person.WaitForBattle();
        person.Leave("Campaign|ToLand");
        person.WaitUntil("the land was there", () => WindowSystem.Current is CampaignScreen { state: WindowState.Shown });
        person.Press(Localization.Get(match.battle.mapHeader.GetTitle()));
        person.Press(Localization.Get("Campaign|Go"));
        person.WaitForBattle(match);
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
