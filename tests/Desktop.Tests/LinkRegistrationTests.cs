namespace Desktop.Tests;

public class LinkRegistrationTests
{
    [Theory]
    [InlineData("/home/ann/Velmora", "/home/ann/Velmora")]
    [InlineData("""/home/ann/100% "$HOME" a\b/Velmora""", """/home/ann/100%% \\"\\$HOME\\" a\\\\b/Velmora""")]
    public void TheEntryStartsThisProgramWhereverItLies(string program, string written)
        => Assert.Contains($"\nExec=\"{written}\" %u\n", LinkRegistration.WriteEntry(program));
}
