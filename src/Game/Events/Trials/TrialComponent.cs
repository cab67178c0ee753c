/*
 * Shows one hero's trial and carries out its restart or the purchase of the missing victory.
 * SetInfo stores the trial and fills the hero, the battles and the row of buttons, then ShowAgain
 * decides what the second button offers. A press on that button leads to Continue, which reads the
 * stored trial, so SetInfo must have run first. Measure adapts the layouts to a low or normal
 * screen. TrialBattleComponent shows a single battle and remembers its last state in order to
 * animate a change.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Battles;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Trials;

/// <summary>A hero's trial, with the results of its battles and the buttons to fight and to restart it.</summary>
internal sealed class TrialComponent : PanelComponent
{
    private const float Width = 226, LowWidth = 300, MinPictureSize = 110, ButtonHeight = 56, LowButton = 48;

    private readonly TrialHeroComponent trialHero = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ListComponent steps = new()
    {
        template = () => new TrialBattleComponent(), layout = LineLayout.Row(Theme.smallGap, Align.Center),
    };
    private readonly Group texts = new(), way = new();
    private readonly FightButtonComponent fight = new();
    private readonly CostButtonComponent again = new();
    private readonly TextComponent done = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly CountdownComponent time = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private HeroTrial trial = null!;

    public TrialComponent()
    {
        Add(trialHero);
        Add(texts);
        texts.Add(title);
        texts.Add(steps);
        texts.Add(way);
        way.layout = LineLayout.Row(Theme.smallGap);
        way.Add(fight.Grow());
        way.Add(again);
        foreach (var text in new[] { done, time }) way.Add(text.Grow().Align(Align.Stretch, Align.Center));
        done.SetText("Event|TrialWon");
        again.SetCallback(Continue);
    }

    /// <param name="isNext">Whether to highlight the button that starts the trial's next battle.</param>
    /// <param name="onFight">Called when the player presses the button to fight.</param>
    public void SetInfo(HeroTrial trial, bool isNext, Action onFight)
    {
        this.trial = trial;
        var hero = HeroesManager.GetInfo(trial.heroId)!;
        trialHero.SetInfo(hero, trial.isWaiting);
        title.SetText(hero.GetTitle());
        // With 5 battles, 3 played and 2 won, indices 0 and 1 are won, 2 and 3 are open, and 4 is
        // lost. Points count as taken for indices below data.taken.
        steps.Fill<TrialBattleComponent>(trial.battles,
            (step, battle) => step.SetInfo(trial.GetState(battle), trial.GetPoints(battle), battle < trial.data.taken));
        // Once the trial is neither running nor waiting, the whole row goes, including the text
        // for a won trial.
        way.active = trial.isRunning || trial.isWaiting;
        time.active = trial.isWaiting;
        time.SetTime(() => trial.secondsLeft, "Event|TrialBegins");
        fight.active = trial.canFight;
        fight.kind = isNext ? ButtonKind.Next : ButtonKind.Quiet;
        fight.SetCallback(onFight);
        fight.SetPrice(trial.current);
        done.active = trial.isWon;
        ShowAgain();
    }

    /// <summary>Shows the button that restarts the trial or buys the missing victory. Beside the fight button it has no text, to save room.</summary>
    private void ShowAgain()
    {
        // canRestart needs a running event and at least one defeat, so the missing victory is also
        // offered only during the event. With 5 battles played and 4 won, the button sells the
        // victory if that has a price; with 3 won, it restarts the trial.
        again.active = trial.canRestart;
        again.Grow(trial.canFight ? 0 : 1);
        LocalizationKey text = trial.canBuyVictory ? "Event|TrialVictory" : "Event|TrialAgain";
        again.SetText(trial.canFight ? default : text);
        again.SetIcon(trial.canFight ? "icon/restart" : default);
        again.meaning = text;
        // The fight button gives up its text when the restart button beside it has a price to
        // show.
        fight.SetText(trial.canRestart && trial.resetPrice.Length > 0 ? default : "Event|Fight");
        fight.meaning = "Event|Fight";
        // The price must follow the same condition as Continue, or the button would show the cost
        // of another action.
        again.SetInfo(trial.canBuyVictory ? new CostResources(0, trial.data.victoryPriceGems).ToCostArray() : trial.resetPrice);
    }

    /// <summary>On a low screen, puts the hero beside the text instead of above it.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var isLow = TrialsComponent.isLow;
        // The layouts are set before the base call, so that it measures with the arrangement for
        // the current screen height.
        layout = new LineLayout(!isLow, Theme.smallGap);
        texts.layout = LineLayout.Column(isLow ? 2 : Theme.smallGap);
        padding = isLow ? (8, 8, 8, 14) : (12, 12, 12, 18);
        way.Height(isLow ? LowButton : ButtonHeight);
        trialHero.Grow(isLow ? 0 : 1).Width(isLow ? MinPictureSize : float.NaN).MinHeight(isLow ? 0 : MinPictureSize);
        this.Width(isLow ? LowWidth : Width);
        return base.Measure(available);
    }

    private void Continue()
    {
        // Copied now, because SetInfo can give this part another trial before the request or its
        // drops are evaluated.
        var (number, hero) = (trial.current.number, trial.heroId);
        // The purchase is checked first, since a trial that lacks one victory can have wins and
        // would otherwise open the restart dialog. Without a win there is no progress to lose, so
        // the reset starts without that dialog.
        if (trial.canBuyVictory)
            new Purchase<BuyVictoryHeroChallengeResponseTO>(again)
            {
                request = callback => NetworkManager.BuyVictoryHeroChallenge(number, hero, callback),
                drops = won => [new() { slots = [CraftManager.MakeCargo(GiftType.ChallengePoint, number, won.points)] }],
            }.Start();
        else if (trial.data.wins > 0) WindowSystem.Show<ResetHeroChallengeScreen>(screen => screen.OnParametersPass(trial));
        else ResetHeroChallengeScreen.Reset(again, trial);
    }
}

/// <summary>A battle of a hero, with its result and the points for a victory.</summary>
internal sealed class TrialBattleComponent : WindowComponent
{
    private const float Size = 48, SignSize = 34;

    private readonly PanelComponent slot = new(PanelKind.Hollow) { padding = 4 };
    private readonly ImageComponent sign = new();
    private readonly TextComponent points = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private HeroTrial.State? shown;

    public TrialBattleComponent()
    {
        layout = LineLayout.Column(0);
        Add(slot.Size(Size, Size).Align(Align.Center))
            .Add(sign.Size(SignSize, SignSize).Align(Align.Center, Align.Center));
        Add(points.Width(Size).Align(Align.Center));
    }

    public override string description => $"battle {shown}";

    public override Vector2 Measure(Vector2 available)
    {
        points.active = !TrialsComponent.isLow;
        return base.Measure(available);
    }

    /// <param name="isTaken">Whether the points were already granted, possibly before a restart.</param>
    public void SetInfo(HeroTrial.State state, int count, bool isTaken)
    {
        sign.picture = state switch { HeroTrial.State.Won => "icon/check", HeroTrial.State.Lost => "icon/white-flag", _ => "icon/sword" };
        sign.alpha = state == HeroTrial.State.Open ? 0.35f : 1;
        slot.color = state == HeroTrial.State.Won ? Theme.good : null;
        points.SetValue($"+{count}");
        points.alpha = isTaken ? 0.8f : 1;
        // A change from open to won hops, but the first call doesn't, because shown is still null.
        // The comparison has to come before shown is overwritten.
        if (shown != null && shown != state) sign.motion.Hop();
        shown = state;
    }
}
