namespace Stage.Windows.Components;

/// <summary>A list of which the player can choose several items. It stays open until they press beside it.</summary>
public sealed class ManyDropDownComponent : DropDownComponent
{
    private readonly SortedSet<int> numbers = [];
    private string none = "";

    /// <summary>The places of the chosen items in the list.</summary>
    public IReadOnlyCollection<int> chosen => numbers;

    /// <param name="none">What stands there as long as nothing is chosen.</param>
    public void SetItems(string[] items, string none)
    {
        this.none = none;
        SetItems(items, value: -1);
        Tell();
    }

    protected override bool IsChosen(int index) => numbers.Contains(index);

    protected override void Choose(int index, ButtonComponent item)
    {
        if (!numbers.Remove(index)) numbers.Add(index);
        Mark(item, index);
        Tell();
        OnChosen(index);
    }

    /// <summary>Writes what is chosen. There is only room for one name, and for how many more there are.</summary>
    private void Tell() => SetValue(numbers.Count == 0 ? none : GetItem(numbers.Min) + (numbers.Count > 1 ? $" +{numbers.Count - 1}" : ""));
}
