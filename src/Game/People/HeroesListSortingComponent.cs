using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.People;

/// <summary>Says by what heroes are sorted. Each press goes on to the next.</summary>
internal sealed class HeroesListSortingComponent : ButtonComponent
{
    public HeroesListSortingComponent(Action onChange)
    {
        label.role = TextRole.Badge;
        SetIcon("icon/down");
        ShowMode();
        SetCallback(() =>
        {
            mode = (SortingMode)(((int)mode + 1) % Enum.GetValues<SortingMode>().Length);
            ShowMode();
            onChange();
        });
    }

    /// <summary>The way in which heroes are sorted. It is one for all lists, so that people can be compared.</summary>
    public static SortingMode mode { get; private set; }

    private void ShowMode() => SetText($"Leaderboard|Heroes|Sorting|{mode}");
}
