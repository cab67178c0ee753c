using KX;

namespace Kx.Tests.Events;

public class SimpleFsmTests
{
    private readonly List<string> heard = [];
    private readonly SimpleFsm<char, int, string> machine;

    public SimpleFsmTests() => machine = new SimpleFsm<char, int, string>('A')
        .AddTransition('A', 'B', 1, args => heard.Add("go " + args))
        .AddTransition('B', 'C', 2)
        .SetStateExitHandler('A', _ => heard.Add($"leave A for {machine!.currentState}"))
        .SetStateEnterHandler('C', _ => heard.Add("enter C"));

    [Fact]
    public void TriggerFromHandlerWaitsForRunningTransition()
    {
        machine.SetStateEnterHandler('B', _ =>
        {
            heard.Add("enter B");
            machine.SetTrigger(1, ""); // has no effect in state B
            machine.SetTrigger(2, "");
        });
        machine.SetTrigger(2, ""); // has no effect in state A
        machine.SetTrigger(1, "now");
        Assert.Equal(["leave A for B", "enter B", "go now", "enter C"], heard);
    }

    [Fact]
    public void StateMachineContinuesAfterHandlerError()
    {
        machine.SetStateEnterHandler('B', _ => throw new FormatException());
        Assert.Throws<FormatException>(() => machine.SetTrigger(1, ""));
        machine.SetTrigger(2, "");
        Assert.Equal('C', machine.currentState);
    }
}
