using Stage.Sounds;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Trophies;

/// <summary>The player has won trophies. Each has its moment, one after the other.</summary>
public sealed partial class NewThingPopupScreen : Container
{
    private readonly Queue<ThingInfo> waiting = new();

    public void OnParametersPass(params ThingInfo[] things)
    {
        foreach (var thing in things) waiting.Enqueue(thing);
    }

    /// <summary>A press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    public override void OnInit()
    {
        base.OnInit();
        nextButton.SetCallback(() =>
        {
            if (waiting.Count > 0) ShowNext();
            else Hide();
        });
        ShowNext();
    }

    /// <summary>Whoever leaves has seen what there is: the others stand among all trophies.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        foreach (var thing in waiting) ProfileThings.SetSeen(SocialUtils.player.binDataRaw, thing.clientId);
    }

    private void ShowNext()
    {
        var thing = waiting.Dequeue();
        ProfileThings.SetSeen(SocialUtils.player.binDataRaw, thing.clientId);
        picture.SetInfo(thing);
        picture.motion.Appear();
        caption.SetText(thing.title);
        story.SetText(thing.description);
        way.SetInfo(thing);
        nextButton.SetText(waiting.Count > 0 ? "Reveal|Next" : "Reveal|Take");
        showButton.SetCallback(() =>
        {
            Hide();
            ThingsScreen.Open(SocialUtils.player, thing);
        });
        Sound.Play("reveal/thing");
    }
}
