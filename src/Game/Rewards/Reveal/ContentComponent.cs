using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI;
using Result = VL2.Rewards.OpenChestScreen.Result;

namespace VL2.Rewards;

/// <summary>Runs the steps of a reveal, such as closed chests, single rewards and a summary.</summary>
internal sealed class ContentComponent : WindowComponent
{
    private const float ButtonWidth = 130;

    private readonly LightRaysComponent light = new();
    private readonly ChestsComponent chests;
    private readonly Group place = new();

    /// <summary>Null if medals have earned none of the rewards.</summary>
    private readonly RewardReasonComponent? earned;
    private readonly ButtonComponent next = new() { kind = ButtonKind.Next, showOnStart = false };

    /// <summary>
    /// Skips to the summary. Keys and gamepads can't select this button while the animations of a step are running. It would then be the only button,
    /// and a quick press would skip everything.
    /// </summary>
    private readonly ButtonComponent openAll = new() { skipsNavigation = true };
    private readonly ButtonComponent visit = new() { showOnStart = false };
    private readonly BuyAnotherComponent buyAnother;

    /// <summary>The player's balance of the resources that the offered purchase costs.</summary>
    private readonly ResourcesPanelModule counters;
    private readonly RevealStep[] steps;
    private readonly int newcomer;
    private int current = -1;

    /// <param name="medals"><inheritdoc cref="OpenChestScreen.OnParametersPass" path="/param[@name='medals']"/></param>
    public ContentComponent(ChestInfo[] chests, DropEntry[] entries, Func<string>? medals)
    {
        this.chests = new(chests, ShineColors.Of(entries[^1]));
        steps = [.. Present(entries, isTreasure: chests is [{ isTreasure: true }])]; // several chests get fewer steps than a single large one
        if (medals != null)
            foreach (var step in steps) step.padding = step.padding with { top = step.padding.top + RewardReasonComponent.Height + Theme.smallGap };
        if (chests.Length > 0) steps = [new StepChestComponent(chests, this.chests), .. steps];
        Add(light);
        Add(this.chests);
        Add(place);
        if (medals != null) earned = Add(new RewardReasonComponent(medals).Align(Align.Center, Align.Start).Margin(Theme.screenMargin));
        Add(next.MinWidth(ButtonWidth).Align(Align.Center, Align.End).Margin(Theme.screenMargin)).SetCallback(MoveOn);
        Add(openAll.Align(Align.End).Margin(Theme.screenMargin)).SetCallback(OpenAll);
        newcomer = Array.FindLast(entries, entry => entry.kind == GiftType.Hero)?.id ?? 0;
        Add(visit.Align(Align.End).Margin(Theme.screenMargin)).SetText("Reveal|Visit");
        visit.SetCallback(Visit);
        buyAnother = Add(new BuyAnotherComponent(chests, entries, () => Completed?.Invoke(Result.Back))
            .Align(Align.Start, Align.End).Margin(Theme.screenMargin));
        var spent = PricePart.Of(buyAnother.cost).Select(ResourceEffectItem.Of);
        counters = Add(new ResourcesPanelModule([.. spent]) { useInSearch = false, showOnStart = false }
            .Align(Align.End, Align.Start).Margin(Theme.screenMargin));
        Run(0);
    }

    public override bool isOpaque => true;

    /// <summary>Raised when the player closes the reveal.</summary>
    public event Action<Result>? Completed;

    private RevealStep step => steps[current];

    private bool isAtEnd => current == steps.Length - 1;

    private bool endsWithSum => steps[^1] is StepLastComponent;

    private int countLeft => steps.Skip(current + 1).Sum(step => step.thingCount);

    /// <summary>Whether the entry is a card of a hero who is in the same list.</summary>
    private static bool ComesWithHero(DropEntry entry, DropEntry[] entries) => entry.kind == GiftType.Card && Array.Exists(entries,
        other => other.kind == GiftType.Hero && HeroesManager.GetInfo(other.id)?.startSkills.Any(own => own?.clientId == entry.id) == true);

    /// <summary>
    /// Chooses the steps that show the rewards. If there are several, the last is a summary, except after heroes alone: it would only repeat them.
    /// </summary>
    private static IEnumerable<RevealStep> Present(DropEntry[] entries, bool isTreasure)
    {
        DropEntry[] plain = Array.FindAll(entries, entry => entry.isPlain);
        if (plain.Length == entries.Length) return [new StepResourcesComponent(entries)];
        DropEntry[] sum = [.. entries.Where(entry => entry.count > 1 || !ComesWithHero(entry, entries))]; // omits single cards shown with a new hero
        DropEntry[] great = sum.Length == 1 ? sum
            : [.. entries.Except(plain).Where(entry => (isTreasure ? entry.isGreat : entry.isSurprise) && !ComesWithHero(entry, entries))];
        DropEntry[] others = [.. sum.Except(great)];
        return great switch
        {
            [var only] when others.Length == 0 => [Introduce(only)],
            [_, ..] when Array.TrueForAll(sum, entry => entry.kind == GiftType.Hero) => [.. sum.Select(Introduce)],
            [{ kind: GiftType.Card } only] when !isTreasure && others.Length <= StepCombinedComponent.Most && !WindowSystem.isScreenLow
                => [new StepCombinedComponent(only, others)],
            [_, ..] when isTreasure && plain.Length > 0
                => [new StepResourcesComponent(plain), .. great.Select(Introduce), new StepLastComponent(sum, plain.Length + great.Length)],
            _ => [.. great.Select(Introduce), new StepLastComponent(sum, great.Length)],
        };
    }

    private static RevealStep Introduce(DropEntry entry) => entry.kind switch
    {
        GiftType.Soul => new StepSoulsComponent(entry),
        GiftType.Card => new StepCardsComponent(entry),
        GiftType.Emotion => new StepEmotionComponent(entry),
        GiftType.Hero => new StepHeroComponent(entry),
        GiftType.SkinRaceUnitPart => new StepSkinPartsComponent(entry),
        _ when entry.gear != null => new StepGearComponent(entry),
        _ => entry.skin is { } skin ? new StepSkinComponent(entry, skin) : new StepRewardComponent(entry),
    };

    /// <summary>
    /// Handles a press that no button takes. It doesn't close the last of several steps, so that players who press quickly still see their rewards.
    /// </summary>
    public void HandlePress()
    {
        if (isAtEnd && steps.Length > 1) step.Finish();
        else MoveOn();
    }

    /// <summary>Skips to the summary. Without one, only the next step follows, so that the player sees everything.</summary>
    public void OpenAll()
    {
        if (!isAtEnd) Run(endsWithSum ? steps.Length - 1 : current + 1);
    }

    /// <summary>Skips ahead like <see cref="OpenAll"/>, or closes the reveal if the last step is already shown.</summary>
    public void GoBack()
    {
        if (!isAtEnd) OpenAll();
        else if (step.HandlePress()) Completed?.Invoke(Result.Back);
    }

    /// <summary>Limits the width of the purchase button, whose text contains the name of the chest, to leave room for the next button.</summary>
    protected override void ArrangeParts()
    {
        buyAnother.MaxWidth((size.x - ButtonWidth) / 2 - Theme.screenMargin - Theme.gap);
        base.ArrangeParts();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (step.isOver) Run(current + 1);
        light.Follow(step.focus);
        visit.SetShown(newcomer > 0 && HomeScreen.current != null && isAtEnd && step.isWaiting);
        buyAnother.SetShown(buyAnother.isOffered && isAtEnd && step.isWaiting);
        counters.SetShown(buyAnother.isVisible);
        if (step.isWaiting == next.isVisible) return;
        next.SetShown(step.isWaiting);
        openAll.skipsNavigation = !step.isWaiting;
        if (step.isWaiting) WindowInput.Select(next); // so that Enter continues
    }

    /// <summary>Opens the page of a hero who has just joined.</summary>
    private void Visit()
    {
        Completed?.Invoke(Result.Back);
        HomeScreen.current!.Visit(newcomer);
    }

    private void MoveOn()
    {
        if (!step.HandlePress()) return;
        if (!isAtEnd)
        {
            Run(current + 1);
            return;
        }
        WindowInput.IgnoreClicksAt(next.placeOnStage); // ignores the second press of a double click, which was meant for this button
        Completed?.Invoke(Result.Onwards);
    }

    private void Run(int index)
    {
        if (current >= 0) Leave(step);
        if (index > 0 && current <= 0) chests.Sink();
        current = index;
        place.AddPart(step).motion.Appear();
        light.Shine(step.shine);
        next.SetText(isAtEnd ? step.lastAction : step.action);
        openAll.SetText("Reveal|OpenAll", countLeft);
        var canSkip = endsWithSum && index < steps.Length - 2;
        openAll.SetShown(canSkip && step.thingCount > 0); // hidden while chests are closed
        if (step is StepLastComponent) chests.SetShown(false);
        earned?.SetShown(step.thingCount > 0);
    }

    private void Leave(RevealStep step) => step.Hide(Appearance.Animated, () => place.RemovePart(step));
}

/// <summary>A line above the rewards: a medal, and which medals have earned them.</summary>
internal sealed class RewardReasonComponent : WindowComponent
{
    public const float Height = 30;

    public RewardReasonComponent(Func<string> medals)
    {
        (layout, showOnStart) = (LineLayout.Row(Theme.smallGap), false);
        Add(new ImageComponent { picture = "icon/medal" }.Size(Height, Height).Align(Align.Center));
        Add(new TextComponent { role = TextRole.Strong, maxLines = 1 }.Align(Align.Center)).SetText(medals);
    }
}
