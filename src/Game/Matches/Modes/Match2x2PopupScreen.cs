using Stage.Drawing;
using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Matches;

/// <summary>
/// Who shall fight at the player's side: a friend, or whoever comes. As soon as the friend says yes, both look for their opponents.
/// </summary>
public sealed partial class Match2x2PopupScreen : Container
{
    private Pictures pictures = null!;
    private IDisposable[] listeners = [];

    /// <summary>The friend who was asked and hasn't answered yet.</summary>
    private UserProfile? invited;

    private static MultiplayerManager server => LineManager.instance.server;

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    public override WindowObject? GetNavigationDefault() => playWithFriend;

    public override void OnInit()
    {
        base.OnInit();
        playWithFriend.SetCallback(ShowFriends);
        playWithRandom.SetCallback(() => Begin(MatchWish.PrepareMatching(BattleType.Unranked2x2)));
        listeners = [server.Hear<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer, OnAnswer), server.Hear(MessageName.onDisconnect, GiveUp)];
    }

    internal void ShowFriends() => friends.SetShown(true);

    internal void ShowAsked(UserProfile friend)
    {
        answer.SetText("Teams|Asked", PremiumUsernameComponent.GetCaption(friend.userName));
        answer.SetShown(true);
    }

    protected override void OnDestroyed()
    {
        foreach (var listener in listeners) listener.Dispose();
        if (invited != null) server.Send(MessageName.InvitePartner, new PartnerInviteTO());
        base.OnDestroyed();
    }

    private void Invite(UserProfile friend)
    {
        invited = friend;
        server.Send(MessageName.InvitePartner, new PartnerInviteTO { userId = friend.serverUserId });
        ShowAsked(friend);
        if (!server.isWelcome) GiveUp();
    }

    /// <summary>Without a line no answer will come.</summary>
    private void GiveUp()
    {
        if (invited == null) return;
        invited = null;
        answer.SetShown(false);
        new Error { code = ErrorCode.TRANSPORT_ERROR }.Tell();
    }

    /// <summary>Why somebody doesn't come is told wherever the player is. Here they can ask the next one.</summary>
    private void OnAnswer(NotifyGameAnswerTO news)
    {
        if (news.userId != invited?.serverUserId || news.state is InvitationState.Asked or InvitationState.Fighting) return;
        invited = null;
        answer.SetShown(false);
        if (news.state == InvitationState.Accepted) Begin(MatchWish.PrepareWith(news.userId));
    }

    private void Begin(Matching.Parameters wish)
    {
        Hide();
        WayToOthers.Search(pictures, wish);
    }
}
