using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Shows the time until something is available, and the price to skip the wait if that is possible. Closes by itself when the time is over.
/// </summary>
public sealed class WaitScreen : Container
{
    private const float Width = 560, PictureSize = 130;

    private readonly RewardItemComponent thing = new(hasCaption: true);
    private readonly ImageComponent picture = new();
    private readonly CountdownComponent time = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly CostButtonComponent skip = new();
    private readonly ButtonComponent speedUp = new();
    private Wait wait = null!;
    private bool isRequesting;
    private ButtonComponent stay = null!;

    public static void Open(Wait wait) => WindowSystem.Show<WaitScreen>(screen => screen.OnParametersPass(wait));

    public void OnParametersPass(Wait wait) => this.wait = wait;

    /// <summary>Selects the button that only closes the window, so that a double press doesn't buy anything.</summary>
    public override WindowObject GetNavigationDefault() => stay;

    public override void OnInit()
    {
        base.OnInit();
        thing.SetInfo(wait.thing);
        picture.picture = wait.picture;
        thing.active = wait.picture.isEmpty;
        picture.active = !wait.picture.isEmpty;
        time.SetTime(wait.secondsLeft, "Wait|Time");
        stay.SetCallback(() => Hide());
        var savedHours = SocialUtils.player.shop.data.hoursPerGem;
        var savesAll = wait.secondsLeft() <= savedHours * 3600;
        speedUp.SetText(savesAll ? "Wait|TakeFree" : "Wait|Hasten", savedHours);
        speedUp.SetColor(Theme.good);
        speedUp.SetCallback(SpeedUp);
        speedUp.active = wait.product > 0 && AdsManager.IsFreeView(FreeUse.Wait);
        skip.active = wait.Skip != null && !(speedUp.active && savesAll); // hidden if the free bonus makes the thing available immediately
        skip.SetText("Wait|Skip");
        skip.SetCallback(Buy);
        // After use, the free button is disabled but not hidden, or a second press could hit the purchase button below.
        this.Follow(() => speedUp.SetEnabledState(AdsManager.IsFreeView(FreeUse.Wait)), CallbackEventType.FreeUsesChanged);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        stay = ui.NextButton("Wait|Stay");
        ui.Popup(Width, thing.Align(Align.Center), picture.Size(PictureSize, PictureSize).Align(Align.Center), time, speedUp.Align(Align.Center),
            ui.Centered(skip, stay));
        ui.Module(new BackgroundCloseable());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isRequesting) return;
        var seconds = wait.secondsLeft();
        if (seconds > 0) skip.SetInfo(SocialUtils.player.shop.GetWaitPrice(seconds));
        else if (isOnScreen) Hide();
    }

    /// <summary>Buys the thing. The window stays open until the purchase has ended, because the thing flies from it.</summary>
    private void Buy()
    {
        isRequesting = true;
        wait.Skip!(skip, hasWorked =>
        {
            isRequesting = false;
            if (hasWorked) Hide();
        });
    }

    /// <summary>Shortens the wait for free. If the remaining time is short enough, the thing is granted immediately.</summary>
    private void SpeedUp()
    {
        isRequesting = true;
        var before = wait.secondsLeft();
        AdsManager.Take(FreeUse.Wait, speedUp, _ =>
        {
            isRequesting = false;
            if (wait.secondsLeft() > before) Hide(); // the thing has been granted, and the wait for the next one has begun
        }, wait.product);
    }
}

/// <summary>Something that becomes available after some time.</summary>
/// <param name="secondsLeft">Seconds until the thing is available; 0 or less after that.</param>
/// <param name="Skip">
/// Buys the thing immediately for the price on the button, and calls back with whether that succeeded. Null if waiting is the only way.
/// </param>
public sealed record Wait(CargoTO thing, Func<double> secondsLeft, Action<CostButtonComponent, Action<bool>>? Skip)
{
    /// <summary>The picture to show if the thing itself is still unknown.</summary>
    public PictureId picture { get; init; }

    /// <summary>The id of the shop product whose wait can be shortened for free; 0 for all other things.</summary>
    public long product { get; init; }
}
