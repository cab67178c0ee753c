using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>The choice of the opponents' strength, with the rewards for a victory.</summary>
internal sealed class ComplexityChooserComponent : WindowComponent
{
    private readonly TextComponent caption = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 2 };
    private readonly ListComponent prize = new() { template = () => new PricePartComponent(), layout = LineLayout.Row(Theme.smallGap) };
    private readonly ComplexityChooserButtonComponent[] buttons;
    private readonly Group row = new() { layout = new GridLayout(0, Theme.smallGap, MapPointsModule.complexityTypes.Length) };
    private AIComplexity won;
    private bool hasLesson;

    public ComplexityChooserComponent()
    {
        layout = LineLayout.Column(4);
        var head = Add(new Group { layout = LineLayout.Row(Theme.gap, Align.Center) });
        head.Add(caption);
        head.Add(prize);
        Add(row);
        buttons = Array.ConvertAll(MapPointsModule.complexityTypes, complexity => row.Add(new ComplexityChooserButtonComponent(complexity)));
        foreach (var (index, button) in buttons.Index())
            button.SetCallback(() =>
            {
                Select(index);
                Chosen?.Invoke(selected);
            });
        this.Follow(ShowPrize, CallbackEventType.HeroChanged, CallbackEventType.HeroesChanged);
    }

    /// <summary>The map for which the player chooses; null if it doesn't matter.</summary>
    public MapHeader? map { private get; set; }

    public AIComplexity selected { get; private set; }

    /// <summary>Called with the strength that the player has selected.</summary>
    public Action<AIComplexity>? Chosen { get; set; }

    /// <summary>Enables the buttons of the available strengths. All buttons are hidden if only one strength is available.</summary>
    /// <param name="won">The greatest strength that the player has beaten on this map.</param>
    /// <param name="hasLesson">Whether the map has a tutorial, which only runs against the weakest opponents.</param>
    public void SetInfo(AIComplexitySupport available, AIComplexity won, bool hasLesson = false)
    {
        (this.won, this.hasLesson) = (won, hasLesson);
        foreach (var button in buttons)
            button.SetInfo(available.HasFlag(Only(button.complexity)), button.complexity <= won);
        row.active = buttons.Count(button => button.interactable) > 1;
    }

    /// <summary>Shows only one strength, without rewards for new medals.</summary>
    public void SetOnly(AIComplexity complexity)
    {
        SetInfo(Only(complexity), AIComplexity.Expert);
        Select((int)complexity - 1);
    }

    /// <summary>Selects a strength by its index. If this strength isn't available, the weakest available one is selected.</summary>
    public void Select(int index)
    {
        var chosen = index >= 0 && index < buttons.Length && buttons[index].interactable ? buttons[index]
            : Array.Find(buttons, button => button.interactable) ?? buttons[0];
        selected = chosen.complexity;
        LocalizationKey name = $"Complexity|{selected}";
        if (hasLesson) caption.SetText(selected == AIComplexity.Easy ? "Complexity|Lesson" : "Complexity|NoLesson", name);
        else if (map?.GetBattleFlags(selected).HasFlag(BattleFlags.ShowAllClouds) == false) caption.SetText("Complexity|Secret", name);
        else caption.SetText(name);
        ShowPrize();
        foreach (var button in buttons) button.SetChosen(button == chosen);
    }

    private void ShowPrize()
    {
        var parts = CampaignRewards.GetPrize(won, selected);
        prize.Fill<PricePartComponent>(parts.Length, (part, index) => part.SetInfo(parts[index], isAffordable: true));
    }

    private static AIComplexitySupport Only(AIComplexity complexity) => (AIComplexitySupport)(1 << (int)complexity - 1);
}

/// <summary>
/// The button for a difficulty, with its number of medals. They are hollow until the player has won the map at this difficulty or a higher one.
/// </summary>
internal sealed class ComplexityChooserButtonComponent : ButtonComponent
{
    private const float MedalSize = 28;

    private static readonly Color hollow = Color.black.WithAlpha(0.3f);

    private readonly ImageComponent[] medals;

    public ComplexityChooserButtonComponent(AIComplexity complexity)
    {
        this.complexity = complexity;
        (layout, padding) = (LineLayout.Row(-7, Align.Center), padding with { left = 4, right = 4 });
        medals = [.. Enumerable.Range(0, (int)complexity)
            .Select(_ => Add(new ImageComponent { picture = "icon/medal" }.Size(MedalSize, MedalSize).Align(Align.Center)))];
    }

    public AIComplexity complexity { get; }

    public override string description => $"button \"{complexity}\"{(interactable ? "" : " disabled")}";

    public void SetInfo(bool isAvailable, bool isWon)
    {
        SetEnabledState(isAvailable);
        foreach (var medal in medals) medal.color = isWon ? Color.white : hollow;
    }

    public void SetChosen(bool isChosen) => SetColor(isChosen ? Theme.good : null);
}
