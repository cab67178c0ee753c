using KX;
using VL2.Online;
using VL2.ServerApi;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>
/// Requests sections of the profile from the server. If sections are needed during a request, another request follows, because the answer to the
/// first one may already be outdated.
/// </summary>
internal sealed class ProfileRefresh(LocalUser profile)
{
    private readonly List<(Mask sections, Action? callback)> waiting = [];
    private bool isRequesting;

    public void Ask(Mask sections, Action? callback)
    {
        waiting.Add((sections, callback));
        if (!isRequesting) RequestAll();
    }

    private void RequestAll()
    {
        isRequesting = true;
        var callers = waiting.ToArray();
        waiting.Clear();
        var sections = Array.Exists(callers, caller => caller.sections == Mask.Full)
            ? Mask.Full
            : callers.Aggregate(Mask.None, (all, caller) => all | caller.sections);
        Utilities.CallInSequence(End, GetCalls(sections), (call, done) => call(done));

        void End()
        {
            isRequesting = false;
            foreach (var (_, callback) in callers) callback?.Invoke();
            if (!isRequesting && waiting.Count > 0) RequestAll();
        }
    }

    /// <summary>
    /// Returns the calls to the server that request these sections. Each of them takes a callback, which is called after the answer or a failure.
    /// </summary>
    private IEnumerable<Action<Action>> GetCalls(Mask sections)
    {
        yield return Call<ProfileResponseTO>(callback => NetworkManager.GetProfile(callback, sections), profile.SetInfo);
        if (sections.Has(Mask.UpdateShop)) yield return Call<FairDataTO>(NetworkManager.GetShopFair, profile.SetShop);
        if (sections.Has(Mask.UpdateShop)) yield return Call<RouletteResponseTO>(NetworkManager.RouletteInit, profile.SetRoulette);
        if (sections.Has(Mask.UpdateShop)) yield return Call<MinesTO>(NetworkManager.GetMinesData, profile.SetMines);
        if (sections.Has(Mask.Challenges)) yield return Call<ChallengesResponseTO>(NetworkManager.GetChallengesData, TakeEvents);
        if (sections.Has(Mask.Quests)) yield return Call<QuestsResponseTO>(NetworkManager.GetQuestsData, profile.SetQuests);
        if (sections.Has(Mask.Quests)) yield return Call<MetaQuestsTO>(GetMetaQuests, profile.SetMetaQuests);

        static void GetMetaQuests(Action<ResponseData<MetaQuestsTO>> callback)
            => NetworkManager.GetMetaQuestData(callback, MetaQuestsRequestMask.Full);

        // SeasonPassManager requests the season's pass itself
        void TakeEvents(ChallengesResponseTO response, int version)
            => profile.SetEvents([.. (response.items ?? []).Where(item => item.id != ChallengesTO.BattlePass)], version);
    }

    private static Action<Action> Call<T>(Action<Action<ResponseData<T>>> call, Action<T, int> apply) where T : ModelTO => done => call(response =>
    {
        if (!response.WithError() && response.data != null) apply(response.data, response.i);
        done();
    });
}
