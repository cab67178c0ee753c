using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>All heroes, to choose who leads. What else there is to know of them depends on where they fight.</summary>
public abstract class HeroChoiceComponent : PanelComponent
{
    private const float FaceSize = 60;

    private readonly HeroFaceComponent[] faces;
    private HeroInfo[] heroes = [];

    /// <param name="partWidth">The least width of the faces, and of the words beside them.</param>
    protected HeroChoiceComponent(float partWidth, int facesInRow)
    {
        layout = new GridLayout(partWidth, Theme.gap, mostColumns: 2);
        var people = Add(new Group { layout = new GridLayout(FaceSize, Theme.smallGap, facesInRow) }.Align(Align.Stretch, Align.Center));
        faces = [.. HeroesManager.GetItems().Select(_ => people.Add(new HeroFaceComponent(FaceSize)))];
        Add(words.Align(Align.Stretch, Align.Center));
    }

    /// <summary>The place for words about the chosen hero.</summary>
    protected Group words { get; } = new();

    protected abstract HeroInfo chosen { get; }

    /// <summary>A button that lets chance say who else leads.</summary>
    public ButtonComponent MakeLuckButton()
    {
        var button = new ButtonComponent { meaning = "Hero|Luck" }.Align(Align.Center);
        button.SetIcon("icon/clover");
        button.SetCallback(() =>
        {
            var others = Array.FindAll(faces, face => face.active && !face.isMissing && !face.isChosen);
            if (others.Length > 0) Choose(others[GlobalRandom.Range(0, others.Length)]);
        });
        return button;
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    /// <summary>Shows the heroes from now on as they are. A derived class calls it when it has all its parts.</summary>
    protected void FollowHeroes() => this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged,
        CallbackEventType.SkillCardsChanged, CallbackEventType.ResourcesChanged, CallbackEventType.BinDataChanged, CallbackEventType.FeaturesChanged);

    /// <summary>Finds whose faces are shown, in their order.</summary>
    protected virtual HeroInfo[] FindHeroes() => HeroOrder.GetAll();

    /// <summary>Shows on a face what there is to know of that hero beside others.</summary>
    protected abstract void Show(HeroFaceComponent face);

    /// <summary>Tells of the chosen hero in words.</summary>
    protected abstract void Tell(HeroInfo hero);

    /// <summary>Does what a press on a face means.</summary>
    protected abstract void Press(HeroFaceComponent face);

    /// <summary>
    /// Shows all faces anew. Their order stays until another window is open, so that nobody changes places under the player's finger.
    /// </summary>
    private void Refresh()
    {
        if (heroes.Length == 0 || window?.activeState != ActiveState.Active) heroes = FindHeroes();
        foreach (var (index, face) in faces.Index()) face.active = index < heroes.Length;
        var leader = chosen;
        foreach (var (face, hero) in faces.Zip(heroes))
        {
            face.SetHero(hero);
            face.isChosen = hero == leader;
            face.SetCallback(() => Choose(face));
            Show(face);
        }
        Tell(leader);
    }

    private void Choose(HeroFaceComponent face)
    {
        Press(face);
        Refresh();
    }
}
