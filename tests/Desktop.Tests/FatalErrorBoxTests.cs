namespace Desktop.Tests;

public class FatalErrorBoxTests
{
    [Theory]
    [InlineData("content", false, "Velmora can't start without its pictures and texts.\n\nNo folder.")]
    [InlineData("content", true, "Велмора не запустится без своих картинок и текстов.\n\nNo folder.")]
    [InlineData("fonts", false, "brings all that the game needs:\nsudo apt install libfontconfig1 ")]
    [InlineData("fonts", true, "ставит команда:\nsudo apt install libfontconfig1 ")]
    [InlineData("a newer Linux", false, "or a later one:\nDebian 12")]
    [InlineData("another game", true, "Велморе пришлось закрыться: она уже запущена")]
    [InlineData("anything", true, "Велморе пришлось закрыться: Oops")]
    public void FatalErrorIsExplainedInThePlayersLanguage(string missing, bool isRussian, string words)
    {
        if (missing == "fonts" && !OperatingSystem.IsLinux()) return; // only there, a command can install them
        Assert.Contains(words, FatalErrorBox.Describe(missing switch
        {
            "content" => new DirectoryNotFoundException("No folder"),
            "fonts" => new TypeInitializationException("Fonts", new DllNotFoundException("libfontconfig.so.1")),
            "a newer Linux" => new DllNotFoundException("libSDL3.so: /lib/libc.so.6: version `GLIBC_2.34' not found"),
            "another game" => new GameNotRespondingException(),
            _ => new InvalidOperationException("Oops"),
        }, isRussian));
    }
}
