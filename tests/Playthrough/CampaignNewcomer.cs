using Desktop;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Database;
using VL2.Managers;
using VL2.Matches;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>
/// Simulates a new player: starts the game for the first time, plays the three battles with lessons, and wins more of the campaign until their
/// medals have brought the first reward. Between two victories, the player leaves a battle and returns to it. After that they play against others,
/// with one more card each time.
/// </summary>
internal static class CampaignNewcomer
{
    private const int MaxBattles = 12;

    public static void Play()
    {
        using var game = new GameLoop(new());
        var person = new SimulatedPerson(game);
        person.EnterGame();
        Win(person);
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        SeeLand(person);
        for (var battles = 1; !HasReward(new(campaign)); battles++)
        {
            if (battles == MaxBattles) throw new InvalidOperationException($"The campaign's first reward should be taken after {battles} battles");
            var map = NextMap.Find(campaign)!.map;
            Enter(person, map);
            if (battles == 1) Leave(person);
            Win(person);
            SeeLand(person);
        }
        person.ContinueTo<ButtonComponent>("the way to the rewards", button => button.icon.picture == "icon/medal");
        person.ContinueTo<BackButtonComponent>("the way back to the land", button => button.window is CommonTrophyRoadScreen);
        person.ContinueTo<BackButtonComponent>("the way home", button => button.window is CampaignScreen);
        MeetOthers(person);
        Console.WriteLine($"{SocialUtils.player.binData.campaign.GetSeason(campaign.groupId)!.stars} stars and a reward");
    }

    /// <summary>Whether the player has the first reward for medals. It comes with the chest of a victory.</summary>
    private static bool HasReward(CampaignRewards rewards) => rewards.IsTaken(rewards.chests[0]);

    private static void MeetOthers(SimulatedPerson person)
    {
        person.followsClock = true;
        person.ChooseSurprise();
        var match = person.WaitForBattle();
        Console.WriteLine($"{match.battle.mapHeader.name} against others, with {match.actor!.heroInfo!.skills!.Count(card => card != null)} cards");
    }

    private static void SeeLand(SimulatedPerson person)
    {
        person.ContinueUntil("the land was there", () => WindowSystem.Current is CampaignScreen { state: WindowState.Shown });
        person.Wait(5); // the campaign's map is growing
        if (AutomaticDifficulty.before == AIComplexity.Any) return;
        person.Press(Localization.Get("Campaign|StayAt", Localization.Get("Complexity|Easy"))); // battles at Normal take too long here
    }

    /// <summary>Starts the next battle with the main button of the land.</summary>
    private static void Enter(SimulatedPerson person, MapHeader map)
    {
        var title = Localization.Get(map.GetTitle());
        person.ContinueTo<ButtonComponent>(title, button => button.kind == ButtonKind.Next && button.label.text == title);
        person.ContinueUntil("there was a way into the battle", WindowSystem.IsOpen<GameplayScreen>);
    }

    /// <summary>Leaves the battle, and returns to it from the campaign's map.</summary>
    private static void Leave(SimulatedPerson person)
    {
        var match = person.WaitForBattle();
        person.Leave("Campaign|ToLand");
        person.WaitUntil("the land was there", () => WindowSystem.Current is CampaignScreen { state: WindowState.Shown });
        Enter(person, match.battle.mapHeader);
        person.WaitForBattle(match);
    }

    private static void Win(SimulatedPerson person)
    {
        while (true)
        {
            var match = person.WaitForBattle();
            var winningStrategy = person.Lead(match);
            person.Fight(() =>
            {
                if (!match.battle.isQuitCalled) winningStrategy.Play();
            });
            Console.WriteLine(
                $"{match.battle.mapHeader.name}: {match.battle.results.localPlayerStatus} after {match.battle.time.GetBattleTime():0} seconds");
            if (match.battle.results.localPlayerStatus == LocalStatus.Victory) return;
            person.Press(Localization.Get("Match|Again"));
            person.WaitUntil("the old battle was gone", () => WindowSystem.Find<GameplayScreen>()?.gameplay != match);
        }
    }
}
