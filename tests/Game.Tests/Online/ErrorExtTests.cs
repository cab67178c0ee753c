using Stage.Texts;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

public sealed class ErrorExtTests
{
    [Fact]
    public void EveryErrorCodeHasAText()
    {
        Assert.All(Enum.GetValues<ErrorCode>(), code => Assert.True(Localization.Has(new Error { code = code }.GetLocalizationKey())));
        Assert.Equal("Errors|UNKNOWN", new Error { code = (ErrorCode)200 }.GetLocalizationKey());
    }

    [Theory]
    [InlineData("MAINTENANCE", "Errors|MAINTENANCE")]
    [InlineData("of.a.newer.server", "Errors|BANNED")]
    public void ErrorKeyFromServerSelectsTextIfKnown(string key, string text)
        => Assert.Equal(text, new Error { code = ErrorCode.BANNED, key = key }.GetLocalizationKey());
}
