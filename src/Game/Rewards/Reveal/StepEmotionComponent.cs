using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Shows a new emotion and plays it.</summary>
internal sealed class StepEmotionComponent : StepRewardComponent
{
    private readonly EmotionInfo emotion;
    private readonly EmotionView view;

    public StepEmotionComponent(DropEntry entry) : this(entry, new EmotionView()) { }

    private StepEmotionComponent(DropEntry entry, EmotionView view) : base(entry, view)
    {
        emotion = (EmotionInfo)entry.resource.subject!;
        this.view = view;
        view.ownerColor = HeroesManager.instance.leader.GetLook().color;
        view.SetInfo(emotion);
        AddText(TextRole.Heading).SetText("Reveal|Emotion");
        AddText(TextRole.Title).SetText(emotion.GetTitle());
        AddText(TextRole.Body, maxLines: 3).SetText("Reveal|EmotionText");
    }

    protected override void ShowTexts()
    {
        base.ShowTexts();
        view.Play(emotion, null, playSounds: true);
    }
}
