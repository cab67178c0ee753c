using System.Diagnostics;
using Desktop;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Matches;
using VL2.Menu;
using VL2.Rewards;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>
/// Starts the game for the first time and does what it asks for: wins the first battle, opens the chest, and goes home. From there four
/// presses lead into a battle with another card.
/// </summary>
internal static class Stranger
{
    /// <summary>Of the player, on a machine that does nothing else. Here others work beside them.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    public static void Play()
    {
        var start = Stopwatch.GetTimestamp();
        using var game = new GameLoop(new());
        var person = new Person(game, followsClock: true);
        var match = WaitForBattle(person);
        var wait = Stopwatch.GetElapsedTime(start);
        if (wait > patience) throw new TimeoutException($"The first battle began only after {wait.TotalSeconds:0} seconds");
        var conqueror = person.Lead(match);
        while (!WindowSystem.IsOpen<CompletedMatchScreen>())
        {
            if (!match.battle.isQuitCalled) conqueror.Play();
            person.Wait(1);
        }
        if (match.battle.results.localPlayerStatus != LocalStatus.Victory) throw new InvalidOperationException("The first battle should be won");
        person.Press(Localization.Get("MainMenu|OpenChest"));
        person.WaitUntil("the chest was there", () => WindowSystem.Current is OpenChestScreen);
        while (WindowSystem.Current is OpenChestScreen chest)
        {
            if (chest.FindDown<ButtonComponent>(button => button.label.text == Localization.Get("Reveal|Take")) != null) person.Press(Localization.Get("Reveal|Take"));
            else person.Drag(WindowSystem.screen.center, WindowSystem.screen.center);
            person.Wait(1);
        }
        person.Press(Localization.Get("Menu|Home"));
        person.Press(Localization.Get("Reveal|Take")); // the first of the village
        var card = ChangeDeck(person);
        person.Click<MpRatingBattleButtonComponent>("\"Play\"", _ => true);
        var next = WaitForBattle(person, match);
        if (!next.actor!.heroInfo!.skills!.Contains(card.skill)) throw new InvalidOperationException("The chosen card should come along");
        Console.WriteLine($"The first start: a battle after {wait.TotalSeconds:0.0} seconds, a victory after {match.battle.time.GetBattleTime() / 60:0.0} minutes, and then {next.battle.mapHeader.name}");
    }

    /// <returns>The card that now comes along.</returns>
    private static DeckCard ChangeDeck(Person person)
    {
        person.Click<DeckButtonComponent>("the cards", _ => true);
        DeckCard? chosen = null;
        person.Click<CardItemComponent>("another card", item =>
        {
            if (item is ChooseDeckCardFilterItem || item.isTaken || SocialUtils.player.skills.GetSkillById(item.card!.clientId) == null) return false;
            chosen = item.card;
            return true;
        });
        person.Click<BackButtonComponent>("the way back", _ => true);
        return chosen!;
    }

    private static GameplayComponent WaitForBattle(Person person, GameplayComponent? last = null)
    {
        person.WaitUntil("a battle began", () => WindowSystem.Find<GameplayScreen>()?.gameplay is { battle.status: Battle.Status.Started } match && match != last);
        return WindowSystem.Find<GameplayScreen>()!.gameplay;
    }
}
