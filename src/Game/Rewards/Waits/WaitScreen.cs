using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>How long something still takes, and what it costs to have it at once. It closes by itself when the time is over.</summary>
public sealed partial class WaitScreen : Container
{
    private Wait wait = null!;
    private bool isBuying;

    public static void Open(Wait wait) => WindowSystem.Show<WaitScreen>(screen => screen.OnParametersPass(wait));

    public void OnParametersPass(Wait wait) => this.wait = wait;

    /// <summary>Nobody pays just by pressing twice.</summary>
    public override WindowObject GetNavigationDefault() => stay;

    public override void OnInit()
    {
        base.OnInit();
        thing.SetInfo(wait.thing);
        picture.picture = wait.picture;
        (thing.active, picture.active) = (wait.picture.isEmpty, !wait.picture.isEmpty);
        time.SetTime(wait.secondsLeft, "Wait|Time");
        stay.SetCallback(() => Hide());
        skip.active = wait.Skip != null;
        skip.SetText("Wait|Skip");
        skip.SetCallback(Buy);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isBuying) return;
        var seconds = wait.secondsLeft();
        if (seconds > 0) skip.SetInfo(SocialUtils.player.shop.GetWaitPrice(seconds));
        else if (isOnScreen) Hide();
    }

    /// <summary>What was bought flies from here, so the window stays until it has come.</summary>
    private void Buy()
    {
        isBuying = true;
        wait.Skip!(skip, hasWorked =>
        {
            isBuying = false;
            if (hasWorked) Hide();
        });
    }
}
