using VL2.Online;
using VL2.ServerApi;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>
/// Asks the server for sections of the profile: at the start, and when something may have happened without a press. Whoever asks meanwhile comes
/// next, so that the answer isn't older than their question.
/// </summary>
internal sealed class ProfileRefresh(LocalUser profile)
{
    private readonly List<(Mask sections, Action? callback)> waiting = [];
    private bool isAsking;

    public void Ask(Mask sections, Action? callback)
    {
        waiting.Add((sections, callback));
        if (!isAsking) AskForAll();
    }

    private void AskForAll()
    {
        isAsking = true;
        var callers = waiting.ToArray();
        waiting.Clear();
        var sections = Array.Exists(callers, caller => caller.sections == Mask.Full)
            ? Mask.Full
            : callers.Aggregate(Mask.None, (all, caller) => all | caller.sections);
        var open = 1;
        Ask<ProfileResponseTO>(answer => NetworkManager.GetProfile(answer, sections), profile.SetInfo);
        if (sections.Has(Mask.UpdateShop)) Ask<FairDataTO>(NetworkManager.GetShopFair, profile.SetShop);
        if (sections.Has(Mask.UpdateShop)) Ask<MinesTO>(NetworkManager.GetMinesData, profile.SetMines);
        if (sections.Has(Mask.Challenges)) Ask<ChallengesResponseTO>(NetworkManager.GetChallengesData, TakeEvents);
        if (sections.Has(Mask.Quests)) Ask<QuestsResponseTO>(NetworkManager.GetQuestsData, profile.SetQuests);
        if (sections.Has(Mask.Quests)) Ask<MetaQuestsTO>(GetMetaQuests, profile.SetMetaQuests);
        Close();

        static void GetMetaQuests(Action<ResponseData<MetaQuestsTO>> answer)
            => NetworkManager.GetMetaQuestData(answer, MetaQuestsRequestMask.Full);

        // the season's pass is among them, which has a manager of its own
        void TakeEvents(ChallengesResponseTO answer, int version)
            => profile.SetEvents([.. (answer.items ?? []).Where(item => item.id != ChallengesTO.BattlePass)], version);

        void Ask<T>(Action<Action<ResponseData<T>>> call, Action<T, int> apply) where T : ModelTO
        {
            open++;
            call(answer =>
            {
                if (!answer.WithError() && answer.data != null) apply(answer.data, answer.i);
                Close();
            });
        }

        void Close()
        {
            if (--open > 0) return;
            isAsking = false;
            foreach (var (_, callback) in callers) callback?.Invoke();
            if (!isAsking && waiting.Count > 0) AskForAll();
        }
    }
}
