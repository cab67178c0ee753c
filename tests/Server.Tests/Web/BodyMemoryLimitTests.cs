using Server.Web;

namespace Server.Tests.Web;

public sealed class BodyMemoryLimitTests
{
    /// <summary>An attacker can use many addresses, and much memory from each. Here it is counted in millions of characters.</summary>
    [Theory]
    [InlineData("elsewhere", 30, "a1")]
    [InlineData("elsewhere", 60, "a1 b1")]
    [InlineData("b", 40, "b1")] // ending others wouldn't help at that address
    public void TheAddressWithTheMostDataLosesItsOldestCall(string address, int letters, string expected)
    {
        var (memoryLimit, ended) = (new BodyMemoryLimit(), new List<string>());
        foreach (var (name, length) in new[] { ("a1", 20), ("b1", 25), ("a2", 20), ("a3", 20), ("b2", 20), ("c1", 10) })
            Enter(name[..1], name, length);
        Enter("d", "answer", 50, isAnswer: true); // its game still waits for it
        Assert.Empty(ended);
        Enter(address, "next", letters);
        Assert.Equal(expected, string.Join(' ', ended));

        void Enter(string address, string name, int length, bool isAnswer = false)
            => Assert.NotNull(memoryLimit.TryReserve(address, length * 1_000_000, isAnswer, () => ended.Add(name)));
    }
}
