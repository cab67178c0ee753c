using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Wheel;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events.Wheel;

/// <summary>
/// The wheel of an event, with the chances of its prizes. The server credits the prizes before the wheel begins to turn, so nothing is lost if the
/// player skips the animation or leaves.
/// </summary>
internal sealed class WheelComponent : PrizeSpinComponent
{
    private const float MinWheelSize = 260;

    private readonly TurningWheelComponent wheel = new();
    private readonly ListComponent chances = new()
    {
        template = () => new ChanceComponent(), layout = new GridLayout(ChanceComponent.Width, Theme.smallGap, 5),
    };
    private readonly ResourceItemComponent tokens = new();
    private readonly TextComponent hint = new() { role = TextRole.Strong, maxLines = 4, bestFit = true };
    private readonly CostButtonComponent one = new();
    private readonly CostButtonComponent[] many = [new(), new()];
    private readonly ButtonComponent toQuests = new();

    /// <summary>
    /// Turns the wheel for gems if there are too few tokens. This button is apart from the others, so that quick presses don't spend gems by mistake.
    /// </summary>
    private readonly CostButtonComponent instead = new() { active = false };

    private readonly SpinControls controls;
    private readonly WheelAnimation animation;

    public WheelComponent()
    {
        Add(wheel.Grow().MinWidth(MinWheelSize));
        var side = AddSide();
        side.Add(chances);
        var tokensRow = side.Add(new Group { layout = LineLayout.Row(Theme.gap) }.MinHeight(Theme.buttonHeight)); // leaves room for the gem button
        tokensRow.Add(tokens);
        tokensRow.Add(hint.Grow().Align(Align.Center));
        tokensRow.Add(instead.Align(Align.Center)).SetIcon("icon/wheel");

        tokens.SetInfo(ResourceType.LiveActivityTokens);
        toQuests.SetText("Event|WheelToQuests");
        toQuests.SetCallback(() => HomeScreen.current?.OpenQuests(current!.number));
        animation = new(wheel, chances);
        controls = side.Add(new SpinControls(animation.Skip, [one, .. many, toQuests]));
        wheel.Pressed += () =>
        {
            if (isBusy) animation.Skip();
            else one.OnClick();
        };
        this.Follow(Refresh, CallbackEventType.ResourcesChanged, CallbackEventType.FreeUsesChanged);
    }

    public override bool isBusy => animation.isRunning;

    protected override void Skip() => animation.Skip();

    protected override void Refresh()
    {
        if (current == null || new EventWheel(current) is not { prices: [var single, ..] } info) return;
        var colors = wheel.SetPrizes(info.fields);
        chances.Fill<ChanceComponent>(info.fields.Length, (part, index) => part.SetInfo(info.fields[index], colors[index]));

        var isFree = info.isFree;
        var canTurn = isFree || info.CanPay(single);
        one.SetText(isFree ? "Event|TurnForFree" : "Event|Turn");
        one.kind = canTurn ? ButtonKind.Next : ButtonKind.Quiet;
        Prepare(info, one, isFree ? [] : [single.costTO!], canTurn, callback =>
        {
            if (isFree) SocialUtils.player.SpinRouletteForFree(info.number, info.content.clientId, (int)FreeUse.Wheel, callback);
            else Spin(info, single, callback);
        });
        RollCostTO[] more = [.. info.prices.Skip(1).Where(info.CanPay).TakeLast(many.Length)];
        foreach (var (index, button) in many.Index())
        {
            button.active = index < more.Length;
            if (!button.active) continue;
            button.SetText("Event|TurnOften", more[index].count);
            Prepare(info, button, [more[index].costTO!], true, callback => Spin(info, more[index], callback));
        }
        var paid = Array.Find(info.prices, price => price.alternativeCostTO != null);
        instead.active = !canTurn && !isBusy && paid != null;
        if (instead.active)
        {
            instead.meaning = Localization.Get(paid!.count > 1 ? "Event|TurnOften" : "Event|Turn", paid.count);
            Prepare(info, instead, [paid.alternativeCostTO!], true, callback => Spin(info, paid, callback));
        }
        toQuests.active = more.Length == 0 && info.isRunning;
        toQuests.kind = canTurn ? ButtonKind.Quiet : ButtonKind.Next;
        hint.SetText("Event|WheelHint");
    }

    private void Spin(EventWheel info, RollCostTO price, Action<ResponseData<RouletteDropItemResponseListTO>> callback)
        => SocialUtils.player.SpinRoulette(info.number, info.content.clientId, price, callback);

    private void Prepare(EventWheel info, CostButtonComponent button, CostTO[] cost, bool isEnabled,
        Action<Action<ResponseData<RouletteDropItemResponseListTO>>> request)
    {
        button.SetInfo(cost);
        button.SetEnabledState(isEnabled);
        button.SetCallback(() => new Purchase<RouletteDropItemResponseListTO>(button)
        {
            request = request,
            perform = (won, onEnd) =>
            {
                animation.Begin(FindWon(info.fields, won), onEnd);
                controls.Begin();
                instead.active = false;
            },
            drops = won => won.drops!.Select(drop => drop.dropItemResponseTO),
        }.Start(_ =>
        {
            Refresh();
            controls.End();
        }));
    }
}
