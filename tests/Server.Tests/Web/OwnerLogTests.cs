using KX.Engine;
using Microsoft.Data.Sqlite;
using Server.Web;

namespace Server.Tests.Web;

public sealed class OwnerLogTests
{
    /// <summary>The owner can fix a full disk. For an error in the program, its developers need to know where it happened.</summary>
    [Fact]
    public void OnlyProgramErrorsAreLoggedWithAStackTrace()
    {
        Assert.EndsWith(" Error   Ann can't be saved: The disk is full", Write(new IOException("The disk is full")));
        Assert.EndsWith(": The disk is full", Write(new SqliteException("SQLite Error 10: 'disk I/O error'.", 10, 4874))); // also its start-up text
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
