using Game.Tests.Online;
using Stage.Windows;
using VL2.Accounts;
using VL2.Matches;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI.Popups;
using VL2.User;

namespace Game.Tests.Matches;

public sealed class SelectBattleRegimeScreenTests : OnlineTest<OwnGameServer>
{
    /// <summary>All of it as the server says to somebody who has never played.</summary>
    [Fact]
    public void OnePressChoosesWhatIsOpenAndExplainsWhatIsNot()
    {
        GameContent.Load();
        UsersManager.LoadContext(new(OwnGameServer.Address));
        NetworkManager.AuthGuest($"{Guid.NewGuid()}",
            _ => NetworkManager.GetProfile(answer => SocialUtils.GetActive().SetLocalProfile(answer.data!), ProfileRequestMask.Full));
        driver.Run(1);
        BattleTypeSelection? chosen = null;
        WindowSystem.Show<SelectBattleRegimeScreen>(screen => screen.OnParametersPass(new(clientId: 1), selection => chosen = selection));
        driver.Settle();

        driver.Click("King of the hill");
        driver.Settle();
        Assert.IsType<InfoPopupScreen>(WindowSystem.Current);
        Assert.Contains("Battles to go: 2", driver.Dump());
        Assert.Null(chosen);
        WindowSystem.Current.Hide();
        driver.Settle();

        driver.Click("Duel");
        driver.Settle();
        Assert.Equal(2, chosen?.clientId);
        Assert.Empty(WindowSystem.Windows);
    }
}
