using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Events;
using VL2.Events.SlotMachine;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Events;

/// <summary>A merchant whose machine gives only pieces. He came today, and stays for three days.</summary>
public sealed class ReelsTests : NewcomerTest
{
    private const int Number = 900, Portrait = 101;

    public ReelsTests()
    {
        var slotMachine = Array.Find(server.economy.events, rules => rules.reels != null)!.reels!;
        (slotMachine.lines, slotMachine.prizes) = ([slotMachine.lines.First(line => line.isPiece)], [[new Server.People.Avatar { id = Portrait }]]);
        Begin(new() { number = Number, name = "Machine", days = 3, reels = slotMachine }, inDays: 1);
        server.ahead = TimeSpan.FromDays(1);
        SetTokens(9);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Refresh();
        CustomEventScreen.Open(Number);
        driver.Run(1);
    }

    private static bool isTurning => WindowSystem.root.FindAllInChildren<SlotMachineComponent>().Any(machine => machine.isTurning);

    /// <summary>The pieces shown, which change later than the profile.</summary>
    private string pieces => driver.Dump().Split('\n').Single(line => line.Contains("Pieces:")).Trim();

    [Fact]
    public void NinePiecesMakeAPortrait()
    {
        for (var piece = 0; piece < 9; piece++)
        {
            Assert.Contains($"Pieces: {piece} of 9", pieces);
            driver.Click("Spin");
            driver.Run(0.5f);
            Assert.True(isTurning);
            Assert.Contains($"Pieces: {piece} of 9", pieces);
            if (piece > 0) driver.Key(Key.Enter); // the key that spins the reels also skips the animation
            driver.Run(piece > 0 ? 0.5f : 8);
            Assert.False(isTurning);
        }
        Assert.Contains(Portrait, player.availableAvatars);
    }

    [Fact]
    public void SpinButtonStaysInPlaceWhenDailyGiftIsTaken()
    {
        var bounds = driver.Find("Spin").placeOnStage;
        driver.Click("Free");
        driver.Run(1);
        Assert.DoesNotContain("\"Free\"", driver.Dump().Split("CustomEventScreen")[1]);
        Assert.Equal(bounds, driver.Find("Spin").placeOnStage);
    }

    [Fact]
    public void LeavingDuringSpinKeepsThePrize()
    {
        driver.Click("Spin");
        driver.Run(0.5f);
        driver.Click("icon/back");
        driver.Run(0.5f);
        Assert.False(Counters.areHeld);
        CustomEventScreen.Open(Number);
        driver.Run(1);
        Assert.Contains("Pieces: 1 of 9", pieces);
    }

    [Fact]
    public void TheReelsStopBeforeTheirWindowClosesWithTheEvent()
    {
        driver.Click("Spin");
        driver.Run(0.5f);
        server.ahead += TimeSpan.FromDays(9);
        Refresh();
        Assert.True(WindowSystem.IsOpen<CustomEventScreen>());
        driver.Run(8);
        Assert.False(Counters.areHeld);
        Assert.False(WindowSystem.IsOpen<CustomEventScreen>());
    }

    [Fact]
    public void SpinWithLostResponseIsPaidOnce()
    {
        server.losesAnswers = true;
        driver.Click("Spin");
        driver.Run(60);
        server.losesAnswers = false;
        driver.Run(60);
        Refresh();
        Assert.Equal(8, player.challenges.GetById(Number)!.tokens);
        Assert.Equal(1, CurrentEvent.Find(Number)!.rules.reels!.parts);
        Assert.False(Counters.areHeld);
    }

    private void SetTokens(int count) => server.Change(player.serverUserId, person => person.eventTokens[Number] = count);

    private void Refresh()
    {
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
