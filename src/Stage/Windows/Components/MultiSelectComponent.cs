using KX.Content;
using Stage.Texts;

namespace Stage.Windows.Components;

/// <summary>A drop-down list in which several items can be selected. It stays open while the player selects them.</summary>
public sealed class MultiSelectComponent : DropDownComponent
{
    private readonly SortedSet<int> numbers = [];
    private LocalizationKey none;

    /// <summary>The indices of the selected items.</summary>
    public IReadOnlyCollection<int> chosen => numbers;

    /// <param name="none">The text shown while nothing is selected.</param>
    public void SetItems(Func<string[]> write, LocalizationKey none)
    {
        this.none = none;
        SetItems(write, value: -1);
    }

    protected override bool IsChosen(int index) => numbers.Contains(index);

    protected override void Choose(int index, ButtonComponent item)
    {
        if (!numbers.Remove(index)) numbers.Add(index);
        Mark(item, index);
        ShowChosen();
        OnChosen(index);
    }

    /// <summary>Shows the first selected item and how many more are selected, because the button has no space for all names.</summary>
    protected override void ShowChosen()
        => SetValue(numbers.Count == 0 ? Localization.Get(none) : GetItem(numbers.Min) + (numbers.Count > 1 ? $" +{numbers.Count - 1}" : ""));
}
