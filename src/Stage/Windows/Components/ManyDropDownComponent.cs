using KX.Content;
using Stage.Texts;

namespace Stage.Windows.Components;

/// <summary>A list of which the player can choose several items. It stays open until they press beside it.</summary>
public sealed class ManyDropDownComponent : DropDownComponent
{
    private readonly SortedSet<int> numbers = [];
    private LocalizationKey none;

    /// <summary>The places of the chosen items in the list.</summary>
    public IReadOnlyCollection<int> chosen => numbers;

    /// <param name="none">What stands there as long as nothing is chosen.</param>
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

    /// <summary>Writes what is chosen. There is only room for one name, and for how many more there are.</summary>
    protected override void ShowChosen()
        => SetValue(numbers.Count == 0 ? Localization.Get(none) : GetItem(numbers.Min) + (numbers.Count > 1 ? $" +{numbers.Count - 1}" : ""));
}
