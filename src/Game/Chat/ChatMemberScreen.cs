using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Gameplay;
using VL2.People;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Chat;

/// <summary>Options for a person in the chat: to open their profile, or to mute or unmute them.</summary>
public sealed class ChatMemberScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "SpeakerScreen";

    private const float Width = 480;

    private long userId;
    private string person = "";
    private bool isPremium;

    private ButtonComponent visit = null!, mute = null!;

    public static void Open(long userId, string name, bool isPremium)
    {
        if (LocalPlayerIds.IsLocal(userId) || BotFriends.Find(userId) != null) ProfilePopupScreen.Open(userId);
        else WindowSystem.Show<ChatMemberScreen>(screen => (screen.userId, screen.person, screen.isPremium) = (userId, name, isPremium));
    }

    public override void OnInit()
    {
        base.OnInit();
        Get<PremiumUsernameComponent>()!.SetInfo(person, isPremium);
        var isMuted = ChatManager.instance.talks.IsMuted(userId);
        mute.SetText(isMuted ? "Chat|Unmute" : "Chat|Mute");
        mute.SetCallback(() => HideAnd(() => ChatManager.instance.SetMuted(userId, !isMuted)));
        visit.SetCallback(() => HideAnd(() => ProfilePopupScreen.Open(userId)));
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, new PremiumUsernameComponent { role = TextRole.Heading },
            ui.Centered(mute = ui.Button(), visit = ui.NextButton("Chat|Visit")));
        ui.Module(new BackgroundCloseable());
    }

    private void HideAnd(Action next)
    {
        Hide();
        next();
    }
}
