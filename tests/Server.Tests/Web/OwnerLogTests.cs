using KX.Engine;
using Server.Web;

namespace Server.Tests.Web;

public sealed class OwnerLogTests
{
    /// <summary>The owner can do something about a full disk. About a fault of ours somebody else has to know where it is.</summary>
    [Fact]
    public void OnlyFaultsOfTheProgramSayWhereTheyHaveHappened()
    {
        Assert.EndsWith(" Error   Ann can't be saved: The disk is full", Write(new IOException("The disk is full")));
        Assert.Contains($"\n       at {typeof(OwnerLogTests)}.", Write(new InvalidOperationException("Nobody has thought of that")));
    }

    private static string Write(Exception thrown)
    {
        try
        {
            throw thrown;
        }
        catch (Exception error)
        {
            return OwnerLog.Format(LogLevel.Error, "Ann can't be saved", error);
        }
    }
}
