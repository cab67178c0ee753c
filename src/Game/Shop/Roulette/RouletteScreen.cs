using Stage.Windows;
using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Shop;

/// <summary>
/// The wheel of the day. After a turn, the player can take the prize, or pay for another turn and then choose one of all drawn prizes. The server
/// draws each prize before the wheel begins to turn.
/// </summary>
public sealed partial class RouletteScreen : Container
{
    /// <summary>The opacity of prizes that weren't drawn.</summary>
    private const float Missed = 0.75f;

    private readonly WheelAnimation animation;

    /// <summary>The index of the selected prize on the wheel; null if the last drawn prize is selected.</summary>
    private int? chosen;

    /// <summary>
    /// Whether the wheel is turning, or a prize is being taken. Meanwhile the window isn't refreshed, because it would reveal the prize or close too
    /// early.
    /// </summary>
    private bool isBusy;

    public RouletteScreen() => animation = new(wheel, prizes);

    private static ProfileRoulette today => SocialUtils.player.roulette;

    public override void OnInit()
    {
        base.OnInit();
        turn.SetCallback(Turn);
        take.SetText("Reveal|Take");
        take.SetCallback(Take);
        wheel.Pressed += () =>
        {
            if (isBusy) animation.Skip();
            else if (today.drawn.Length == 0) turn.OnClick(); // later turns cost something, and the player may only want to press the prize
        };
        this.Follow(Refresh, CallbackEventType.RouletteChanged);
    }

    /// <summary>Prefers the button that takes the prize, so that another turn isn't bought by mistake.</summary>
    public override WindowObject? GetNavigationDefault() => take.active ? take : turn;

    /// <summary>Skips the animation. The player can still take the prize when they open the window again.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        animation.Skip();
    }

    private void Refresh()
    {
        if (isBusy) return;
        if (today.data is not { cargoes: { } cargoes, isTaken: false } data)
        {
            Hide(); // the prize has been taken, perhaps on another device
            return;
        }
        RouletteRewardTO[] fields = [.. cargoes.Zip(data.chances!, (cargo, chance) => new RouletteRewardTO { cargo = cargo, chance = chance })];
        var colors = wheel.SetPrizes(fields);
        var (drawn, isFirst) = (today.drawn, today.drawn.Length == 0);
        prizes.Fill<ChanceComponent>(fields.Length, (part, index) =>
        {
            var isDrawn = drawn.Contains(index);
            part.SetInfo(fields[index], colors[index], isDrawn ? RewardState.Ready : RewardState.Shown, isDrawn ? () => Choose(index) : null);
            part.alpha = isFirst || isDrawn ? 1 : Missed;
        });
        prize.active = take.active = !isFirst;
        if (!isFirst) prize.SetInfo(cargoes[chosen ?? drawn[^1]], RewardState.Ready, Take);
        wheel.isInviting = isFirst;
        turn.active = data.nextPrice != null;
        turn.SetInfo(data.nextPrice ?? []);
        turn.SetText(isFirst ? "Event|TurnForFree" : "Roulette|Again");
        turn.kind = isFirst ? ButtonKind.Next : ButtonKind.Quiet;
        hint.SetText(isFirst ? "Roulette|First" : drawn.Distinct().Count() > 1 ? "Roulette|Choose" : "Roulette|Won");
    }

    /// <summary>Selects one of the drawn prizes.</summary>
    private void Choose(int field)
    {
        chosen = field;
        Refresh();
        prize.motion.Hop();
    }

    private void Turn()
    {
        isBusy = true;
        new Purchase<RouletteSpinResponseTO>(turn)
        {
            request = NetworkManager.RouletteSpin,
            perform = (won, onEnd) =>
            {
                chosen = null;
                prize.active = false;
                controls.Begin();
                animation.Begin([won.index], onEnd);
            },
        }.Start(hasWorked =>
        {
            isBusy = false;
            Refresh();
            controls.End();
            if (hasWorked && isOnScreen) WindowInput.Select(GetNavigationDefault()); // the same key must take the prize, not buy another turn
        });
    }

    private void Take()
    {
        if (isBusy) return;
        isBusy = true;
        var field = chosen ?? today.drawn[^1];
        new Claim<RouletteCloseResponseTO>(prize)
        {
            request = callback => NetworkManager.RouletteClose(field, callback), drops = data => [data.drop],
        }.Start(_ =>
        {
            isBusy = false;
            Refresh();
        });
    }
}
