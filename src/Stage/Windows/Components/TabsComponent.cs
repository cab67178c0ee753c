using KX.Content;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>Several sheets in one place, with a tab for each. Only the selected sheet is visible.</summary>
public class TabsComponent : WindowComponent
{
    private readonly Group handles = new() { layout = LineLayout.Row(Theme.smallGap), padding = (Theme.gap, 0) };
    private readonly Group sheets = new();
    private readonly List<ButtonComponent> buttons = [];
    private readonly Dictionary<int, Func<WindowObject>> unopened = [];

    public TabsComponent()
    {
        layout = LineLayout.Column(-ButtonSurface.Lip - 4); // the tabs are partly hidden by the sheet
        Add(handles);
        Add(sheets.Grow());
    }

    private sealed class TabButtonComponent : ButtonComponent;

    public int selectedIndex { get; private set; } = -1;

    /// <summary>The tab of the visible sheet.</summary>
    public ButtonComponent selectedHandle => GetHandle(selectedIndex);

    /// <summary>Raised with the index of the sheet that is now visible.</summary>
    public event Action<int>? Selected;

    public ButtonComponent GetHandle(int index) => buttons[index];

    /// <summary>Adds a sheet with its tab. The first sheet is shown at once.</summary>
    public TabsComponent Tab(LocalizationKey key, WindowObject sheet, PictureId icon = default)
    {
        var index = buttons.Count;
        var tab = new TabButtonComponent().MinWidth(Theme.buttonWidth);
        tab.SetText(key);
        tab.SetIcon(icon);
        tab.SetCallback(() => Select(index));
        buttons.Add(tab);
        handles.AddPart(tab);
        sheets.AddPart(sheet).active = false;
        if (index == 0) Select(0);
        return this;
    }

    /// <summary>Adds a sheet that is created when it is first opened.</summary>
    public TabsComponent Tab(LocalizationKey key, Func<WindowObject> open, PictureId icon = default)
    {
        unopened[buttons.Count] = open;
        return Tab(key, new Group(), icon);
    }

    public void Select(int index)
    {
        if (index == selectedIndex) return;
        SetWithoutNotify(index);
        Selected?.Invoke(index);
    }

    /// <summary>Shows a sheet without raising <see cref="Selected"/>.</summary>
    public void SetWithoutNotify(int index)
    {
        if (index == selectedIndex) return;
        selectedIndex = index;
        if (unopened.Remove(index, out var open)) ((Group)sheets.Children[index]).AddPart(open());
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].kind = i == index ? ButtonKind.Card : ButtonKind.Quiet;
            buttons[i].label.role = i == index ? TextRole.Heading : TextRole.Button;
            sheets.Children[i].active = i == index;
        }
        ((WindowObject)sheets.Children[index]).motion.Appear();
    }
}
