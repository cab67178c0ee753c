using System.Diagnostics;
using Desktop;
using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Campaign;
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
        var firstArmy = Learn(person, match);
        if (match.battle.results.localPlayerStatus != LocalStatus.Victory) throw new InvalidOperationException("The first battle should be won");
        var seconds = match.battle.time.GetBattleTime();
        person.Press(Localization.Get("Campaign|GoOn"));
        person.WaitUntil("the land was there", () => WindowSystem.Current is CampaignScreen { state: WindowState.Shown });
        person.Click<BackButtonComponent>("the way home", _ => true);
        person.Press(Localization.Get("Reveal|Take")); // the first of the village
        person.Press(Localization.Get("MainMenu|OpenChest"));
        person.WaitUntil("the chest was there", () => WindowSystem.Current is OpenChestScreen);
        while (WindowSystem.Current is OpenChestScreen chest)
        {
            if (chest.FindDown<ButtonComponent>(button => button.label.text == Localization.Get("Reveal|Take")) != null) person.Press(Localization.Get("Reveal|Take"));
            else person.Drag(WindowSystem.screen.center, WindowSystem.screen.center);
            person.Wait(1);
        }
        var card = ChangeDeck(person);
        person.Click<MpRatingBattleButtonComponent>("\"Play\"", _ => true);
        var next = WaitForBattle(person, match);
        if (!next.actor!.heroInfo!.skills!.Contains(card.skill)) throw new InvalidOperationException("The chosen card should come along");
        Console.WriteLine($"The first start: a battle after {wait.TotalSeconds:0.0} seconds, an army after {firstArmy:0} more, a victory after {seconds:0}, and then {next.battle.mapHeader.name}");
    }

    /// <summary>Does what the finger shows, and nothing else, until the battle is over.</summary>
    /// <returns>The seconds after which the first army went.</returns>
    private static float Learn(Person person, GameplayComponent match)
    {
        float? firstArmy = null;
        while (!WindowSystem.IsOpen<CompletedMatchScreen>())
        {
            person.Wait(1);
            var words = match.hud?.FindDown<WindowComponent>(part => part.description?.StartsWith("finger sends") == true)?.description!.Split(' ');
            if (words == null || match.battle.isQuitCalled) continue;
            person.Drag(PlaceOf(words[2]), PlaceOf(words[4]));
            firstArmy ??= match.battle.time.GetBattleTime();
        }
        return firstArmy!.Value;

        Vector2 PlaceOf(string point) => match.camera.WorldToScreen(match.battle.gameplay.points[int.Parse(point)].position + new Vector2(0, 30));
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
