using Desktop;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Matches;
using VL2.Profiles;

namespace Playthrough;

/// <summary>
/// Two friends with gamepads join a player with a mouse, and all three fight against each other. In the middle of the battle, one of them loses the
/// connection to their gamepad, gets it back, and continues. In the end all of them see who has won.
/// </summary>
internal sealed class SharedScreenBattle
{
    private const string Map = "Map|ThreeWells";

    /// <summary>The seconds of the battle at which the gamepad is lost, and at which two players give up.</summary>
    private const float Loss = 30, End = 60;

    /// <summary>How many seconds it takes a player to notice that the battle is over.</summary>
    private const float Surprise = 1.5f;

    /// <summary>The minimum number of commands from each player in each part of the battle.</summary>
    private const int MinOrders = 3;

    private readonly SimulatedPerson host;
    private readonly PadPlayer loser, winner;
    private GameplayComponent match = null!;

    private SharedScreenBattle(GameLoop game)
    {
        host = new(game);
        (loser, winner) = (new(host), new(host));
    }

    public static void Play()
    {
        Onboarding.isWanted = false;
        using var game = new GameLoop(new());
        var battle = new SharedScreenBattle(game);
        battle.SitDown();
        battle.FightUntil(Loss);
        battle.LoseGamepad();
        battle.FightUntil(End);
        battle.Finish();
    }

    private void SitDown()
    {
        host.EnterGame();
        host.Press(Localization.Get("MainMenu|FreePlay"));
        host.Click<MapCard>("the map", card => card.FindAllInChildren<TextComponent>().Any(text => text.text == Localization.Get(Map)));
        host.WaitUntil("the map was there", () => WindowSystem.Current is MapScreen { state: WindowState.Shown });
        winner.SitDown();
        loser.SitDown();
        host.Press(Localization.Get("Map|Play"));
        host.WaitUntil("the heroes were there", () => WindowSystem.Current is HeroSelectionScreen { state: WindowState.Shown });
        winner.pad.Press("a");
        loser.pad.Press("a");
        host.Press(Localization.Get("Sofa|Ready"));
        match = host.WaitForBattle();
        winner.Join(match);
        loser.Join(match);
        SimulatedPerson.PressKey("2"); // chooses to send half of the units
    }

    private void FightUntil(float time)
    {
        var winningStrategy = new WinningStrategy(match.actor!, (from, to) => host.Send(match, from, to));
        var (ofWinner, ofLoser) = (winner.orders + MinOrders, loser.orders + MinOrders);
        host.Fight(() =>
        {
            winningStrategy.Play();
            winner.Play();
            loser.Play();
        }, () => match.battle.time.GetBattleTime() > time && winner.orders >= ofWinner && loser.orders >= ofLoser);
    }

    /// <summary>The battle pauses when a gamepad is lost. It continues when the gamepad is back and its player presses a button.</summary>
    private void LoseGamepad()
    {
        loser.pad.Hold("righttrigger");
        loser.pad.Unplug();
        var notice = Localization.Get("Sofa|UnpluggedOf", loser.number);
        host.WaitUntil("the battle was paused, and named the missing player", () => match.battle.status == Battle.Status.Paused
            && WindowSystem.Current is { state: WindowState.Shown } box && box.FindInChildren<TextComponent>(text => text.text == notice) != null);
        loser.pad.Plug();
        for (var presses = 0; presses < 3 && WindowSystem.Current is not HUDScreen; presses++)
        {
            loser.pad.Press("b");
            host.Wait(1);
        }
        host.WaitUntil("the battle went on", () => match.battle.status == Battle.Status.Started);
    }

    /// <summary>Two players give up. The third one doesn't notice at once, and continues to press the buttons that send soldiers.</summary>
    private void Finish()
    {
        host.Leave("Menu|GiveUp");
        host.WaitUntil("the first one had given up", () => match.actor!.values.dead);
        loser.GiveUp();
        host.WaitUntil("the battle was over", WindowSystem.IsOpen<CompletedMatchScreen>);
        for (var end = Frame.RealTime + Surprise; Frame.RealTime < end;)
        {
            winner.pad.Press("a");
            winner.pad.Press("b");
        }
        var headline = Localization.Get("Match|Winner", winner.number);
        host.WaitUntil($"it said \"{headline}\"", () => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown } end
            && end.FindInChildren<WindowComponent>(part => part.description == $"text \"{headline}\"") != null);
        host.Press(Localization.Get("Menu|ToMaps"));
        host.WaitUntil("the maps were there", () => WindowSystem.Current is MapListScreen { state: WindowState.Shown });
        Console.WriteLine($"Shared machine: {headline} The two gamepads gave {winner.orders} and {loser.orders} commands");
    }
}
