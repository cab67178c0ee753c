using Stage.Windows;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Events;

/// <summary>
/// An event: what is special about it, how long it lasts, and all that there is to do and to get. It always shows what the server has said last, and
/// closes when the event is gone.
/// </summary>
public sealed partial class CustomEventScreen : Container
{
    private int number;

    /// <summary>Opens the window of an event, if there is such an event now.</summary>
    public static void Open(int number)
    {
        if (CurrentEvent.Find(number) != null) WindowSystem.Show<CustomEventScreen>(screen => screen.OnParametersPass(number));
    }

    public void OnParametersPass(int number) => this.number = number;

    /// <summary>Players go on to battles here, from one trial to the next.</summary>
    public override bool leadsToBattles => true;

    public override void OnInit()
    {
        base.OnInit();
        FeaturesManager.NoteUse(FeatureId.Events);
        this.Follow(Refresh, CallbackEventType.ChallengesChanged);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        PopupQueue.ShowNext();
    }

    private void Refresh()
    {
        if (CurrentEvent.Find(number) is not { } current)
        {
            if (!pages.isBusy) Hide();
            return;
        }
        ProfileChallenges.SetSeasonWatched(current.progress, SocialUtils.player.binDataRaw);
        page.title.SetText(current.title);
        land.picture = current.picture;
        counters.SetInfo([.. FindCounters(current.rules), .. money]);
        banner.SetInfo(current, ShowOther);
        pages.SetInfo(current);
    }

    /// <summary>What can be spent in the event.</summary>
    private IEnumerable<ResourceEffectItem> FindCounters(ChallengeItemTO rules)
    {
        if (rules.graph != null) yield return new(ResourceType.ChallengePoints, number);
        if (rules.tokensForVictory > 0 || Array.Exists(rules.goods ?? [], goods => Array.Exists(goods.price!, part => part.eventTokens != null)))
            yield return new(ResourceType.ChallengeTokens, number);
    }

    /// <summary>Shows another event. Its pages begin anew, as if it had been opened from home.</summary>
    private void ShowOther(int number)
    {
        this.number = number;
        pages.Clear();
        Refresh();
        pages.motion.Appear();
    }
}
