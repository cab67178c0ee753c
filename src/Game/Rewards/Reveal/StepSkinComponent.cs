using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A new look, worn by whoever it is for. Nobody has to search for it afterwards: it can be put on here.</summary>
internal sealed class StepSkinComponent : StepThingComponent
{
    private readonly SkinStageComponent stage;

    public StepSkinComponent(DropEntry entry, ProfileSkin skin) : this(entry, skin, new()) { }

    private StepSkinComponent(DropEntry entry, ProfileSkin skin, SkinStageComponent stage) : base(entry, stage)
    {
        this.stage = stage;
        stage.SetInfo(skin);
        AddWords(TextRole.Title).SetText(skin.info.GetTitle());
        words.Add(new LookRarityComponent().Align(Align.Center)).SetInfo(skin.info);
        AddWords(TextRole.Strong).SayWhose(skin);
        AddWords(TextRole.Body, maxLines: 3).SetText(skin.info.GetDescription());
        var putOn = words.Add(new PutOnButtonComponent { skipsNavigation = true }.Align(Align.Center));
        putOn.label.role = TextRole.Badge;
        putOn.SetInfo(skin, () =>
        {
            stage.Greet();
            putOn.SetText("Look|Worn");
            putOn.SetDisabled();
        });
    }

    protected override void ShowWords()
    {
        base.ShowWords();
        stage.Greet();
    }
}
