using System.Diagnostics;
using Desktop;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Films;
using VL2.Heroes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace Playthrough;

/// <summary>
/// Starts the game for the first time and follows its instructions: wins the first battle, sees the campaign's map, loses the next battle and returns
/// to it, opens the chest in the main menu, continues the lessons, and plays against others with a new card.
/// </summary>
internal static class FirstStart
{
    /// <summary>Much longer than a player would wait, because the computer that runs these tests is busy.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(120);

    /// <param name="needsCard">Whether it's an error if the game doesn't use the graphics card. It then draws everything with the processor.</param>
    public static void Play(bool needsCard = false)
    {
        var start = Stopwatch.GetTimestamp();
        using var game = new GameLoop(new());
        if (needsCard && !game.usesGpu) throw new InvalidOperationException("The game doesn't use the graphics card");
        var person = new SimulatedPerson(game) { followsClock = true };
        person.EnterGame();
        var match = person.WaitForBattle();
        var wait = Stopwatch.GetElapsedTime(start);
        if (wait > timeout) throw new TimeoutException($"The first battle began only after {wait.TotalSeconds:0} seconds");
        person.followsClock = false;
        var lesson = new FirstLesson(person, match);
        lesson.Play();
        person.Press(Localization.Get("Campaign|GoOn"));
        LoseTheNextOne(person);
        person.Click<BackButtonComponent>("the way home", _ => true);
        OpenChest(person);
        var card = ChangeDeck(person);
        GoOnLearning(person);
        person.followsClock = true;
        person.ChooseSurprise();
        var next = person.WaitForBattle();
        if (!next.actor!.heroInfo!.skills!.Contains(card.skill)) throw new InvalidOperationException("The chosen card is missing in the battle");
        Console.WriteLine($"First start: a battle after {wait.TotalSeconds:0.0} seconds, {lesson}, and then {next.battle.mapHeader.name}");
    }

    /// <summary>Loses a battle, returns to it with one click, and leaves it by its menu.</summary>
    private static void LoseTheNextOne(SimulatedPerson person)
    {
        person.WaitUntil("a film began", () => WindowSystem.Current is FullscreenVideoScreen { state: WindowState.Shown });
        SimulatedPerson.PressKey("space");
        person.Press(Localization.Get("Film|Skip"));
        person.Press(Localization.Get("Map|NewRoofs"));
        person.Press(Localization.Get("Campaign|Go"));
        var lost = person.WaitForBattle();
        lost.battle.players.firstLocalPlayer!.Surrender();
        person.Press(Localization.Get("Match|Again"));
        person.WaitForBattle(lost);
        person.Leave("Campaign|ToLand");
        person.WaitUntil("the land was there", () => WindowSystem.Current is CampaignScreen { state: WindowState.Shown });
    }

    /// <summary>"Play" leads back to the lost lesson. The player leaves it once more.</summary>
    private static void GoOnLearning(SimulatedPerson person)
    {
        person.Click<MpRatingBattleButtonComponent>("\"Play\"", _ => true);
        if (!person.WaitForBattle().battle.tutorials.isRunning)
            throw new InvalidOperationException("An unfinished lesson should start again with the next battle");
        person.Leave("Campaign|ToLand");
        person.WaitUntil("the land was there", () => WindowSystem.Current is CampaignScreen { state: WindowState.Shown });
        person.Click<BackButtonComponent>("the way home", _ => true);
    }

    /// <summary>Opens the chest in the main menu.</summary>
    private static void OpenChest(SimulatedPerson person)
    {
        TakeWhatIsShown(person);
        person.Press(Localization.Get("MainMenu|OpenChest"));
        TakeWhatIsShown(person);
    }

    /// <summary>Takes the chest or reward that is shown on a screen of its own. Another one may have been earned in the meantime.</summary>
    private static void TakeWhatIsShown(SimulatedPerson person)
    {
        person.WaitUntil("the server had answered", () => !Loader.isShown); // game time runs faster than the server's
        person.Wait(2);
        while (WindowSystem.Current is OpenChestScreen chest)
        {
            if (chest.FindInChildren<ButtonComponent>(button => button.label.text == Localization.Get("Reveal|Take")) != null)
                person.Press(Localization.Get("Reveal|Take"));
            else person.Drag(WindowSystem.screen.center, WindowSystem.screen.center);
            person.Wait(1);
        }
    }

    /// <summary>Changes the cards on the hero's page, because the main menu doesn't show them until the player can choose several.</summary>
    /// <returns>The card that has been added to the deck.</returns>
    private static DeckCard ChangeDeck(SimulatedPerson person)
    {
        person.Click<HeroCaptionComponent>("the hero", _ => true);
        person.Click<DeckButtonComponent>("the cards", _ => true);
        DeckCard? chosen = null;
        person.Click<CardItemComponent>("another card", item =>
        {
            if (item is ChooseDeckCardFilterItem || item.isTaken || SocialUtils.player.skills.GetSkillById(item.card!.clientId) == null) return false;
            chosen = item.card;
            return true;
        });
        person.Press(Localization.Get("Deck|TakeAlong"));
        person.Click<BackButtonComponent>("the way back to the hero", button => button.window is not HeroMainScreen);
        person.Click<BackButtonComponent>("the way home", button => button.window is HeroMainScreen);
        return chosen!;
    }
}
