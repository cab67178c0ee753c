using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Prompts;
using static VL2.Library.LibraryCategoryInfo;

namespace VL2.Library;

/// <summary>The library, which explains the game in short articles.</summary>
public sealed class LibraryScreen : Container
{
    private Pictures? pictures;

    private TabsLibraryComponent menu => Get<TabsLibraryComponent>()!;

    internal override ButtonPrompt[] ownPrompts => [new("Prompt|Page", PadButton.LeftShoulder, PadButton.RightShoulder)];

    /// <param name="pictures">The game's pictures, which articles need for their demos and practice battles.</param>
    public void OnParametersPass(Pictures? pictures) => this.pictures = pictures;

    public override WindowObject? GetNavigationDefault() => menu.first;

    /// <summary>Updates the numbers of unread articles, which may have changed while an article was open.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        menu.UpdateAll();
    }

    public override bool OnPadButton(PadButton button)
    {
        if (button is not (PadButton.LeftShoulder or PadButton.RightShoulder)) return false;
        menu.Step(button == PadButton.LeftShoulder ? -1 : 1);
        return true;
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Page("Library|Title", new TabsLibraryComponent(Open)).Back(new BackButtonComponent());

    private void Open(SubCategory group, int index) => LibraryPopupScreen.Open(pictures, group, index);
}
