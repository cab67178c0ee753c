using VL2;

namespace Simulation.Tests;

public class SimpleFsmTests
{
    private readonly List<string> heard = [];
    private readonly SimpleFsm<char, int, string> machine;

    public SimpleFsmTests() => machine = new SimpleFsm<char, int, string>((from, to, trigger) => heard.Add($"{from}{trigger}{to}"))
        .AddTransition('A', 'B', 1, args => heard.Add("go " + args))
        .AddTransition('B', 'C', 2)
        .SetStateExitHandler('A', _ => heard.Add($"leave A for {machine!.currentState}"))
        .SetStateEnterHandler('A', _ => heard.Add("enter A"));

    [Fact]
    public void ASwitchTellsTheOldStateTheNewOneAndThenTheOthers()
    {
        machine.SetStateEnterHandler('B', _ => heard.Add("enter B")).StartWith('A', "");
        machine.SetTrigger(2, "");
        machine.SetTrigger(1, "now");
        Assert.Equal(["enter A", "leave A for B", "enter B", "go now", "A1B"], heard);
    }

    [Fact]
    public void TriggersOfHandlersWaitForTheRunningSwitch()
    {
        machine.SetStateEnterHandler('B', _ =>
        {
            machine.SetTrigger(1, "");
            machine.SetTrigger(2, "");
            machine.SetTrigger(2, "");
        }).StartWith('A', "");
        machine.SetTrigger(1, "now");
        Assert.Equal(["enter A", "leave A for B", "go now", "A1B", "B2C"], heard);
        Assert.Equal('C', machine.currentState);
    }

    [Fact]
    public void AHandlersErrorLeavesTheMachineUsable()
    {
        machine.SetStateEnterHandler('B', _ => throw new FormatException()).StartWith('A', "");
        Assert.Throws<FormatException>(() => machine.SetTrigger(1, ""));
        machine.SetTrigger(2, "");
        Assert.Equal('C', machine.currentState);
    }

    [Fact]
    public void StartingWantsAKnownStateAndAStopBetweenTwoStarts()
    {
        machine.StartWith('A', "");
        Assert.Equal("Fsm is already started", AssertFails('A'));
        machine.Stop();
        Assert.Equal("There is no state with id X. Try to add it before.", AssertFails('X'));
        machine.Stop();
        machine.StartWith('A', "");
        Assert.Equal(["enter A", "enter A"], heard);

        string AssertFails(char state) => Assert.ThrowsAny<Exception>(() => machine.StartWith(state, "")).Message;
    }
}
