using Stage.Sounds;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>The player has new looks. Each has its moment, one after the other, and can be put on at once.</summary>
public sealed partial class SkinUnlockedScreen : Container
{
    private readonly Queue<ProfileSkin> waiting = new();
    private ProfileSkin skin = null!;

    public void OnParametersPass(params ProfileSkin[] skins)
    {
        foreach (var skin in skins) waiting.Enqueue(skin);
    }

    /// <summary>A press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    public override void OnInit()
    {
        base.OnInit();
        later.SetCallback(GoOn);
        visit.SetCallback(() =>
        {
            Hide();
            HomeScreen.current?.Visit(skin.hero.heroId);
        });
        ShowNext();
    }

    private void GoOn()
    {
        if (waiting.Count > 0) ShowNext();
        else Hide();
    }

    private void ShowNext()
    {
        skin = waiting.Dequeue();
        NewSkins.SetSeen(skin);
        stage.SetInfo(skin);
        caption.SetText(skin.info.GetTitle());
        story.SetText(skin.info.GetDescription());
        putOn.SetInfo(skin, GoOn);
        visit.active = !skin.hero.CanPlay();
        Sound.Play("reveal/thing");
    }
}
