using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.UI;
using VL2.UI.Popups;
using VL2.Views;

namespace VL2.MapEditor;

/// <summary>Here players make their own lands, on the land itself. All is kept by itself.</summary>
public sealed partial class EditorHUDScreen : Container
{
    private const int LongestName = 40;

    private Pictures pictures = null!;
    public EditedMap edited { get; private set; } = null!;
    private LandRenewal renewal = null!;
    private MovingHand hand = null!;
    private Sides sides = Sides.none;

    /// <summary>The player wants to fight here, as soon as the roads are there.</summary>
    private bool isTrying;

    /// <param name="map">One of the player's own.</param>
    public void OnParametersPass(Pictures pictures, MapHeader map)
    {
        (this.pictures, edited) = (pictures, new(map));
        (renewal, sides) = (new(pictures, edited), Sides.Find(edited.state.map));
        SideColors.SeeFromHome();
    }

    public override void OnInit()
    {
        base.OnInit();
        hand = new(land, edited, () => sides);
        land.tool = hand;
        edited.Changed += ShowState;
        title.SetCallback(Rename);
        undo.SetCallback(edited.Undo);
        redo.SetCallback(edited.Redo);
        tryIt.SetCallback(() => isTrying = true);
        ShowState();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (edited.canUndo || edited.canRedo) edited.Save(); // who has only looked needs no copy
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (land.size.y <= 0) return;
        if (land.land == null) land.Show(edited.state);
        if (renewal.Step(land.land!.zoom))
        {
            land.Show(edited.state);
            edited.Save();
        }
        if (isTrying && !renewal.isBusy) Try();
    }

    private void ShowState()
    {
        title.SetValue(Localization.Get(edited.state.header.GetTitle()));
        undo.SetEnabledState(edited.canUndo);
        redo.SetEnabledState(edited.canRedo);
        land.land?.Populate(edited.state);
    }

    private void Rename() => WindowSystem.Show<InputFieldScreen>(question =>
    {
        question.OnParametersPass(Localization.Get("Editor|Name"), "", Localization.Get(edited.state.header.GetTitle()));
        question.SetCallback((written, accept) =>
        {
            var name = written.Trim();
            if (name.Length is 0 or > LongestName) return;
            edited.Change((header, _) => header.title = name);
            accept();
        });
    });

    /// <summary>The screen stays below the match, and whoever leaves that is back at the same place.</summary>
    private void Try()
    {
        isTrying = false;
        edited.Save();
        MatchDoor.Try(pictures, edited.state.header);
    }
}
