using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>Leads through the steps of a reveal: first the chests, then one thing after the other, then the sum of all.</summary>
internal sealed class ContentComponent : WindowComponent
{
    private readonly RevealStep[] steps;
    private readonly LightComponent light = new();
    private readonly ChestsComponent chests;
    private readonly Group place = new();
    private readonly ButtonComponent openAll = new() { skipsNavigation = true }; // keys and gamepads have the back key for it
    private int current = -1;

    public ContentComponent(ChestInfo[] chests, DropEntry[] entries)
    {
        this.chests = new(chests, ShineColors.Of(entries[^1]));
        steps = [.. Present(entries)];
        if (chests.Length > 0) steps = [new StepChestComponent(chests, this.chests, LeadOn), .. steps];
        if (steps.Length > 1) steps = [.. steps, new StepLastComponent(entries, MoveNext)];
        Add(light);
        Add(this.chests);
        Add(place);
        Add(openAll.Align(Stage.Windows.Align.End).Margin(Theme.screenMargin)).SetCallback(OpenAll);
        Run(0);
    }

    /// <summary>Everything was seen.</summary>
    public event Action? Completed;

    private int countLeft => steps.Skip(current + 1).Sum(step => step.thingCount);

    /// <summary>Another kind of thing needs its line here.</summary>
    private static IEnumerable<RevealStep> Present(DropEntry[] entries)
    {
        DropEntry[] plain = [.. entries.Where(entry => entry.isPlain)];
        if (plain.Length > 0) yield return new StepResourcesComponent(plain);
        foreach (var entry in entries)
            if (entry.kind == Type.Soul) yield return new StepSoulsComponent(entry);
            else if (entry.kind == Type.Card) yield return new StepCardsComponent(entry);
            else if (entry.kind == Type.Hero) yield return new StepHeroComponent(entry);
    }

    public void LeadOn()
    {
        if (steps[current].LeadOn()) MoveNext();
    }

    /// <summary>The player has no time for each thing: the sum says it all.</summary>
    public void OpenAll()
    {
        if (current < steps.Length - 1) Run(steps.Length - 1);
        else if (steps[current].isThere) Completed?.Invoke();
        else steps[current].Finish();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        light.Follow(steps[current].focus);
        if (steps[current].isOver) MoveNext();
    }

    private void MoveNext()
    {
        if (current < steps.Length - 1) Run(current + 1);
        else Completed?.Invoke();
    }

    private void Run(int index)
    {
        if (current >= 0) Leave(steps[current]);
        if (index > 0 && current <= 0) chests.Sink();
        current = index;
        light.Shine(steps[index].shine);
        place.AddPart(steps[index]).motion.Appear();
        openAll.SetText("Reveal|OpenAll", countLeft);
        openAll.SetShown(countLeft > 1);
    }

    private void Leave(RevealStep step) => step.Hide(Appearance.Animated, () => place.RemovePart(step));
}
