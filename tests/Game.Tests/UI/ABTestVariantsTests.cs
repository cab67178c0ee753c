using Game.Tests.Online;
using Server.Economy;
using Stage.Windows;
using VL2.ServerApi;

namespace Game.Tests.UI;

public sealed class ABTestVariantsTests : NewcomerTest
{
    private const string Test = "OtherForm";

    [Theory]
    [InlineData(100, typeof(OtherForm))]
    [InlineData(0, typeof(UsualForm))]
    public void ScreenVariantIsShownOnlyToTestParticipants(int percent, Type expected)
    {
        server.economy.variants = [new Variant { name = Test, percent = percent, lines = [] }];
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.IsType(expected, WindowSystem.Show<UsualForm>());
        Assert.True(WindowSystem.IsOpen<UsualForm>());
    }

    private class UsualForm : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
    }

    [ABTestVariant(Test)]
    private sealed class OtherForm : UsualForm;
}
